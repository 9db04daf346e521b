import type { DiagnosisRow } from '../../models/codes/records';
import { findAll, keepingFocus } from '../../toolkit';
import { Controller, controller, drawList, getDataFromUi, readDecimal, utils } from '../../utils';
import { views } from '../../views';
import { answerRow, drawTable } from '../core/choices';
import { convertCtxToScriptItem, describeScriptItem, type Item, quantityOf } from './scriptItems';

type Diagnoses = readonly DiagnosisRow[] | undefined;
type ItemCallback = (error: null, item: Item) => void;
type ListCallback = (error: null, items: Item[]) => void;

interface Editing {
  el: HTMLElement;
  rows: Item[];
  /** Gets all rows after every change. A changed row is a new object. */
  cb: ListCallback;
  /** Where a refused quantity is explained. Only a list in which it must be a number has one. */
  validationEl?: HTMLElement;
  actionCb?: ItemCallback;
}

const QTY = ['script_item_qty'] as const;

/** The lines of a prescription: read-only, or with their inputs. A page has at most one list with inputs. */
export class ScriptItemList extends Controller {
  private editing?: Editing;

  readonly handleDoSelectScriptItemList = answerRow;

  /** With a `cb` the rows answer a click. */
  setViewListDiabled(el: HTMLElement, items: readonly Item[] = [], diagnoses?: Diagnoses, cb?: ItemCallback): void {
    const { listHeadings: headings, listItemDisabled, listItemClickable } = views.ScriptItemList;
    const displayOf = (item: Item, position: number) => describeScriptItem(item, position, diagnoses);
    el.classList.add('script-lines');
    drawTable(el, { rows: items, headings, item: cb ? listItemClickable : listItemDisabled, displayOf }, (item) =>
      cb?.(null, item),
    );
  }

  /** The list of the medicine screen. The code records among `items` become lines in place, and `cb` gets them at once. */
  setViewListEdit(
    el: HTMLElement,
    items: object[],
    type: string,
    diagnoses: Diagnoses,
    validationEl: HTMLElement,
    _privateScript: boolean,
    instructions: boolean,
    cb: ListCallback,
  ): void {
    const rows = items.map((item) => convertCtxToScriptItem(item, type));
    items.splice(0, rows.length, ...rows);
    const { listHeadings, listItemEdit, listItemEditInstructions } = views.ScriptItemList;
    const item = instructions ? listItemEditInstructions : listItemEdit;
    this.setViewInputs({ el, rows, validationEl, cb }, listHeadings, item, diagnoses);
    cb(null, [...rows]);
  }

  /** The list of the capture page, where a quantity is any text. `actionCb` answers a row's remove button. */
  setViewListEditRemove(
    el: HTMLElement,
    items: readonly Item[],
    diagnoses: Diagnoses,
    actionCb: ItemCallback,
    cb: ListCallback,
  ): void {
    const { listHeadingsRemove, listItemEditInstructionsRemove } = views.ScriptItemList;
    const editing = { el, rows: [...items], actionCb, cb };
    this.setViewInputs(editing, listHeadingsRemove, listItemEditInstructionsRemove, diagnoses);
  }

  /** Whether every quantity in `el` is a number. If not, it says why and puts the cursor there. */
  passesInputChecks(el: HTMLElement): boolean {
    return findAll(el, '.script-item').every((row) => this.readQty(row) !== undefined);
  }

  handleDoUpdateQty(position: string, input: HTMLInputElement): void {
    const qty = this.readQty(input.closest('li') ?? input);
    if (qty !== undefined) this.change(position, { script_item_qty: String(qty) });
  }

  handleDoUpdateAdditionalInfo(position: string, field: string, { value }: HTMLInputElement): void {
    this.change(position, {
      [`script_item_${field}`]: field === 'qty' ? quantityOf(value) : value.trim() || undefined,
    });
  }

  /** Once the user has left a quantity, it reads as it is prescribed. */
  handleDoLeaveQty(_position: string, _field: string, input: HTMLInputElement): void {
    input.value = quantityOf(input.value);
  }

  handleDoSelectDiagnosisListAction(position: string): void {
    const item = this.editing?.rows[Number(position)];
    if (item) this.editing?.actionCb?.(null, item);
  }

  private setViewInputs(editing: Editing, headings: string, item: string, diagnoses: Diagnoses = []): void {
    const { el, rows } = editing;
    this.editing = editing;
    el.classList.add('script-lines', 'script-lines-editable');
    el.classList.toggle('script-lines-one-diagnosis', diagnoses.length < 2);
    keepingFocus(el, () => {
      if (!rows.length) return el.replaceChildren();
      drawList(el, { headings, item, rows: rows.map((row, position) => describeScriptItem(row, position)) });
      findAll(el, '.script-item').forEach((row, position) => {
        row.dataset.line = String(position);
      });
      if (diagnoses.length < 2) return;
      findAll(el, '.script_item_diagnosis_input').forEach((cell, position) => {
        this.setViewDiagnosisSelect(cell, position, diagnoses);
      });
    });
  }

  private setViewDiagnosisSelect(cell: HTMLElement, position: number, diagnoses: Diagnoses): void {
    const chosen = this.editing?.rows[position]?.script_item_diagnosis;
    controller('DiagnosisList').setViewSelect(cell, diagnoses, 'script_item_diagnosis', chosen, (_, id) =>
      this.change(position, { script_item_diagnosis: id === 'Default' ? undefined : id }),
    );
  }

  private readQty(row: HTMLElement): number | undefined {
    const typed = getDataFromUi(row, { script_item_qty: '' });
    const { passesChecks, requiredCheck, decimalCheck } = utils.validation;
    passesChecks(row, this.editing?.validationEl ?? null, [requiredCheck(typed, QTY), decimalCheck(typed, QTY)]);
    return readDecimal(typed.script_item_qty);
  }

  private change(position: string | number, fields: Item): void {
    if (!this.editing) return;
    const { rows, cb } = this.editing;
    rows[Number(position)] = { ...rows[Number(position)], ...fields };
    cb(null, [...rows]);
  }
}
