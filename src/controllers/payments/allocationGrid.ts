/**
 * The editable lines of a payment, a journal or a movement. The grid keeps no lines and knows no rule: it reads the
 * lines from their owner, asks `allocation.ts` what a text comes to, and hands every change back.
 */

import { withoutLocation } from '../../models/accounts/reference';
import { find, findAll, keepingFocus } from '../../toolkit';
import { drawList, type ListDrawing, readDecimal, shownIf } from '../../utils';
import { datePartOf } from '../../utils/Datetime';
import { type Amount, inCents, money } from '../../utils/money';
import { views } from '../../views';
import { shortNameOf } from '../accounts/people';
import { spokenLine } from '../bills/lineDisplay';
import { toothText } from '../bills/teeth';
import { RefusedTexts } from '../core/refusedTexts';
import {
  allocatedCents,
  type Cell,
  enter,
  type Lines,
  newShare,
  offer,
  type PayLine,
  type Rules,
  type Side,
  sharesLeft,
  shiftedTo,
} from './allocation';

export interface GridOptions {
  el: HTMLElement;
  /** Where a refused cell is explained. */
  messageEl: Element;
  /** The lines as they are now. More may join at the end, after which the grid is drawn again. */
  lines(): Lines;
  /** Must hand the lines to their owner, from whom `lines` reads them again. The grid shows the change itself. */
  onChange(lines: PayLine[]): void;
  /** Those of a journal, unless given. */
  rules?(): Rules;
}

interface Layout extends Pick<ListDrawing, 'item' | 'headings'> {
  cells: readonly Cell[];
}

const JOURNAL_RULES: Rules = { payer: 'patient', allocateAnything: true };

/** Blank on a settled line. */
const shareText = (share: Amount) => (share === '' ? '' : money(share));

function heldIn(line: PayLine, cell: Cell): string {
  if (cell === 'pay_item_total_scheme') return String(newShare(line, 'scheme'));
  if (cell === 'pay_item_total_patient') return String(newShare(line, 'patient'));
  return String(line[cell] ?? '');
}

export class AllocationGrid {
  private rows: HTMLElement[] = [];
  private readonly refused = new RefusedTexts<number, Cell>(
    () => this.options.messageEl,
    (index, cell) => this.inputAt(index, cell),
  );

  constructor(
    private readonly options: GridOptions,
    private readonly layout: Layout,
  ) {}

  draw(): void {
    const { el, lines } = this.options;
    const rows = lines().map((line, index) => this.describe(line, index));
    keepingFocus(el, () => {
      drawList(el, { ...this.layout, frame: views.PayItemList.list, rows });
      this.rows = findAll(el, '.pay-item');
      this.rows.forEach((row, index) => {
        row.dataset.line = String(index);
      });
      this.refused.restore();
    });
    this.recheck();
  }

  /** What was typed stays as it is, unless the line could not take all of it. */
  type(index: number, cell: Cell): void {
    const lines = this.options.lines();
    const input = this.inputAt(index, cell);
    const before = lines[index];
    if (!before) return;
    const { line, refusal, overdrawn } = enter(lines, before, cell, input.value, this.rules);
    // A movement's two cells are one entry.
    const isMovement = !this.layout.cells.includes('pay_item_total');
    const settled = isMovement && line ? this.layout.cells : [cell];
    this.refused.forgive(settled.map((other) => this.inputAt(index, other)));
    if (refusal) this.refused.all.push({ line: index, field: cell, input, key: refusal });
    if (overdrawn) this.inputAt(index, overdrawn[0]).value = String(overdrawn[1]);
    if (line) {
      this.options.onChange(lines.with(index, line));
      this.refreshRow(index, inCents(readDecimal(input.value)) === inCents(line[cell]) ? cell : undefined);
    }
    // An emptied cell is most likely about to be typed into: it is objected to only at saving.
    this.refused.show(this.refused.all.filter((refused) => refused.input.value.trim()));
  }

  /** Once the user has left a cell, it reads as it will be posted. */
  tidy(index: number, cell: Cell): void {
    const line = this.options.lines()[index];
    if (line && !this.refused.has(this.inputAt(index, cell))) this.inputAt(index, cell).value = heldIn(line, cell);
  }

  fillIfEmpty(index: number, cell: Cell): void {
    const lines = this.options.lines();
    const [line, input] = [lines[index], this.inputAt(index, cell)];
    const amount = line && !input.value ? offer(lines, line, cell, this.rules) : undefined;
    if (amount === undefined) return;
    input.value = String(amount);
    this.type(index, cell);
    input.select();
  }

  /** A movement: the side owes all that is open on every line. */
  shift(side: Side): void {
    this.refused.forgive();
    this.options.onChange(this.options.lines().map((line) => shiftedTo(line, side)));
    this.draw();
  }

  /** To be asked before the lines are saved. */
  passesChecks(): boolean {
    this.recheck();
    return this.refused.passesChecks();
  }

  /** The funds may have changed since a cell was typed. Where they fall short, the last lines go without. */
  private recheck(): void {
    const { checksFunds, funds } = this.rules;
    for (const { line, field } of this.refused.all.toSorted((a, b) => a.line - b.line)) this.type(line, field);
    const isOverspent = () => checksFunds && allocatedCents(this.options.lines()) > inCents(funds);
    for (let index = this.rows.length - 1; index >= 0 && isOverspent(); index--) {
      const lines = this.options.lines();
      if (!inCents(lines[index]?.pay_item_total)) continue;
      // Else a line above the whole funds would keep its amount, and the ones before it be refused in its place.
      this.options.onChange(lines.with(index, { ...lines[index], pay_item_total: 0 }));
      this.refreshRow(index, 'pay_item_total');
      this.type(index, 'pay_item_total');
    }
  }

  private get rules(): Rules {
    return this.options.rules?.() ?? JOURNAL_RULES;
  }

  private inputAt(index: number, cell: Cell): HTMLInputElement {
    return find(this.rows[index] ?? this.options.el, `[id="${cell}"]`);
  }

  private describe(line: PayLine, index: number) {
    const { scheme, patient } = sharesLeft(line, this.rules.payer);
    const teeth = toothText(line);
    const texts = [line.pay_item_name, line.pay_item_description, line.pay_item_type_description];
    return {
      ...Object.fromEntries(this.layout.cells.map((cell) => [cell, heldIn(line, cell)])),
      pay_item_code: line.pay_item_code,
      tmp_pay_item_array_index: index,
      tmp_pay_item_spoken: spokenLine(line, line.pay_item_name, line.pay_item_code),
      tmp_pay_item_timestamp: datePartOf(line.pay_item_timestamp),
      tmp_pay_item_account_uuid: withoutLocation(line.pay_item_account_uuid),
      tmp_pay_item_bill_id: line.pay_item_bill_id,
      tmp_pay_item_person_name: shortNameOf(line.pay_item_person),
      tmp_pay_item_description: texts.filter(Boolean).join(' '),
      tmp_pay_item_dental_list: teeth,
      tmp_pay_item_show_dental_list: shownIf(teeth),
      tmp_pay_item_scheme_liable: shareText(scheme),
      tmp_pay_item_patient_liable: shareText(patient),
    };
  }

  private refreshRow(index: number, beingTyped?: Cell): void {
    const [row, line] = [this.rows[index], this.options.lines()[index]];
    if (!row || !line) return;
    const { scheme, patient } = sharesLeft(line, this.rules.payer);
    find(row, '[id="pay_item_scheme_liable"]').textContent = shareText(scheme);
    find(row, '[id="pay_item_patient_liable"]').textContent = shareText(patient);
    for (const cell of this.layout.cells) if (cell !== beingTyped) this.tidy(index, cell);
  }
}
