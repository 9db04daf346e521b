/**
 * The editable lines of a bill. The list keeps no lines: it reads them from the bill, and hands every change to the
 * bill's owner. A change rewrites the figures around the inputs, so the cursor stays where it is.
 */
import { find, findAll, keepingFocus, parse, resolveTarget, type Target } from '../../toolkit';
import { bound, controller, draw, fill, shownIf } from '../../utils';
import { views } from '../../views';
import { RefusedTexts } from '../core/refusedTexts';
import { atScriptZero, describeLiableTotals, describeLine, spokenLine } from './lineDisplay';
import { readEdit, type TypedField } from './lineEdits';
import {
  type BillLines,
  changeLine,
  diagnosisIdsOf,
  familyOf,
  isDispensed,
  type Line,
  type LinedBill,
  linesOf,
  pricedLines,
  priceLine,
  removeModifier,
} from './lines';
import { isClaim } from './payer';

export interface EditOptions {
  el: HTMLElement;
  /** The bill as it is now. */
  bill(): LinedBill;
  /** Where a refused input is explained. */
  validationEl: Target;
  /** For a template, which has no prices. */
  hideValues?: boolean;
  /** Script zero: materials and medicines show at no price, and count for nothing in the totals. */
  displayZeroValues?: boolean;
  /** Must put the lines into the bill. The list shows the change itself. */
  onChange(lines: BillLines): void;
  /** For a line's remove button. With it the list is the capture screen's, with modifier groups and totals. */
  onAction?(line: Line): void;
}

const SUMMARY_AMOUNTS = ':is(.modifier, .row-totals) > .cell-money';

export class EditList {
  private rows: HTMLElement[] = [];
  private readonly refused = new RefusedTexts<string, TypedField>(
    () => resolveTarget(this.options.validationEl),
    (uuid, field) => this.rows.find((row) => row.dataset.line === uuid)?.querySelector(`#bill_item_${field}:enabled`),
  );

  constructor(private options: EditOptions) {}

  draw(options = this.options): void {
    this.options = options;
    const { el, hideValues } = options;
    const view = views.BillItemList;
    const lines = linesOf(options.bill());
    const headings = view[`listHeadings${this.offersDiagnoses ? 'Diagnosis' : ''}${options.onAction ? 'Remove' : ''}`];
    const items = lines.map((line, index) => bound(this.layoutOf(line), this.describe(line, index)));
    const diagnosisCell = { tmp_bill_item_show_diagnosis_input: shownIf(this.offersDiagnoses) };
    keepingFocus(el, () => {
      draw(el, fill(view.list, { 'list-items': headings + fill(items.join('') + this.summary(), diagnosisCell) }));
      this.rows = findAll(el, '.bill-item');
      this.rows.forEach((row, i) => {
        row.dataset.line = lines[i]?.bill_item_uuid ?? '';
      });
      if (this.offersDiagnoses) lines.forEach(this.drawDiagnosisSelect, this);
      this.refused.restore();
    });
    find(el, 'ul').classList.add('bill-lines-editable');
    find(el, 'ul').classList.toggle('bill-lines-priceless', !!hideValues);
  }

  type(index: number, field: TypedField, input: HTMLInputElement): void {
    const edit = readEdit(field, input.value);
    this.refused.forgive([input]);
    if ('fields' in edit) this.change(index, edit.fields);
    else this.refused.all.push({ line: this.lineAt(index)?.bill_item_uuid ?? '', field, input, key: edit.refusal });
    this.refused.show();
  }

  /** Once the user has left a price, it reads as it is billed. */
  tidyValue(index: number, input: HTMLInputElement): void {
    if (!this.refused.has(input)) input.value = String(this.lineAt(index)?.bill_item_value ?? '');
  }

  change(index: number, fields: Line): void {
    const line = this.lineAt(index);
    if (!line) return;
    this.report(changeLine(this.options.bill(), line, fields));
    this.refreshRow(index);
    this.refreshSummary();
  }

  act(index: number): void {
    const line = this.lineAt(index);
    if (line) this.options.onAction?.(line);
  }

  removeGroup(code: string): void {
    this.report(removeModifier(this.options.bill(), code));
    this.draw();
  }

  passesChecks(): boolean {
    return this.refused.passesChecks();
  }

  private get offersDiagnoses(): boolean {
    return (this.options.bill().bill_new_diagnosis?.length ?? 0) > 1;
  }

  private lineAt(index: number): Line | undefined {
    return linesOf(this.options.bill())[index];
  }

  private report(lines: BillLines): void {
    this.options.onChange(pricedLines({ ...this.options.bill(), ...lines }));
  }

  private layoutOf(line: Line): string {
    const view = views.BillItemList;
    const family = familyOf(line);
    if (!this.options.onAction) return family === 'medicine' ? view.listItemEditInstructions : view.listItemEdit;
    if (family === 'medicine') return view.listItemEditInstructionsRemove;
    return family === 'material' ? view.listItemEditRemoveMat : view.listItemEditRemove;
  }

  private describe(line: Line, index: number) {
    const { displayZeroValues, hideValues, onAction } = this.options;
    const bill = this.options.bill();
    // Where no group rows show the surcharges, the line's own row must.
    const priced = priceLine(line, !isClaim(bill), onAction ? 'row' : 'full');
    return {
      ...describeLine(priced, index, { diagnosis: bill.bill_new_diagnosis, skipMultiDiag: true, displayZeroValues }),
      tmp_bill_item_disabled_value: hideValues || (displayZeroValues && isDispensed(line)) ? 'disabled' : '',
      tmp_bill_item_spoken: spokenLine(line, line.bill_item_name, line.bill_item_code),
      tmp_bill_item_checked: line.bill_item_is_acute === false ? 'checked' : '',
    };
  }

  private refreshRow(index: number): void {
    const [row, line] = [this.rows[index], this.lineAt(index)];
    if (!row || !line) return;
    const shown = this.describe(line, index);
    find(row, '.bill-item-scheme').textContent = shown.tmp_bill_item_scheme_share;
    find(row, '.bill-item-patient').textContent = shown.tmp_bill_item_patient_share;
    row.querySelector('.bill-item-diagnosis-list')?.replaceChildren(shown.tmp_bill_item_diagnosis);
  }

  /** The rows of the modifier groups and the totals, below the lines. */
  private summary(): string {
    const { onAction, hideValues, displayZeroValues } = this.options;
    if (!onAction) return '';
    const bill = this.options.bill();
    const isPrivate = !isClaim(bill);
    const priced = linesOf(bill).map((line) => priceLine(line, isPrivate));
    const totals = describeLiableTotals(displayZeroValues ? priced.map(atScriptZero) : priced);
    return (
      controller('Modifier').handleSetViewAppliedLineGroupList(priced, isPrivate) +
      (hideValues ? '' : bound(views.BillItemList.listItemEditRemoveTotal, totals))
    );
  }

  /** An edit changes only the amounts of these rows. New rows would have the browser go over the whole list. */
  private refreshSummary(): void {
    const fresh = findAll(parse(this.summary()), SUMMARY_AMOUNTS);
    findAll(this.options.el, SUMMARY_AMOUNTS).forEach((cell, i) => {
      cell.replaceChildren(...(fresh[i]?.childNodes ?? []));
    });
  }

  /** In capture a line collects diagnoses; on the add screens it has one. */
  private drawDiagnosisSelect(line: Line, index: number): void {
    const row = this.rows[index];
    if (!row) return;
    const cell = find(row, '.bill_item_diagnosis_input');
    const { bill_new_diagnosis: rows } = this.options.bill();
    const list = controller('DiagnosisList');
    if (this.options.onAction) {
      list.setViewSelectMulti(cell, rows, 'bill_item_diagnosis', null, (_, value) => {
        const ids = new Set([...diagnosisIdsOf(this.lineAt(index) ?? {}), Number(value)]);
        this.change(index, { bill_item_diagnosis: value === 'Undo' ? undefined : [...ids] });
      });
    } else {
      list.setViewSelect(cell, rows, 'bill_item_diagnosis', diagnosisIdsOf(line)[0], (_, value) =>
        this.change(index, { bill_item_diagnosis: value === 'Default' ? undefined : value }),
      );
    }
  }
}
