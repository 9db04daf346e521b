import type { Callback, Id } from '../../models';
import type { DiagnosisRow } from '../../models/codes/records';
import { find, setSelect } from '../../toolkit';
import { drawList, escapeText, fill } from '../../utils';
import { views } from '../../views';
import { actOnRow, CodeList, type Rows, selectRow } from './codeList';

type Diagnoses = Rows<DiagnosisRow>;

/** `line` is the index of the list row in which the select stands; `value` a diagnosis id, "Default" or "Undo". */
type SelectCallback = (line: number, value: string) => void;

const BLANK = '&nbsp;';

const shownIf = (condition: unknown) => (condition ? '' : 'display-none');

const selectCallbacks = new WeakMap<Element, SelectCallback>();

function reportChoice(select: HTMLSelectElement): void {
  selectCallbacks.get(select)?.(Number(select.closest<HTMLElement>('li[data-arg]')?.dataset.arg), select.value);
}

/** The display fields of a diagnosis. */
export function describeDiagnosis(row: DiagnosisRow): object {
  const valid = row.diagnosis_valid === true;
  const gender = row.diagnosis_gender === 'M' ? '%stringz_male_male%' : '%stringz_female_female%';
  return {
    tmp_diagnosis_primary: shownIf(row.diagnosis_primary),
    tmp_diagnosis_primary_tag: row.diagnosis_primary ? 'Y' : BLANK,
    tmp_diagnosis_pmb: shownIf(row.diagnosis_pmb_code),
    tmp_diagnosis_pmb_code: row.diagnosis_pmb_code || BLANK,
    tmp_diagnosis_valid: valid ? '%stringz_valid_valid%' : '%stringz_valid_invalid%',
    tmp_diagnosis_valid_letter: valid ? 'Y' : 'N',
    tmp_diagnosis_gender: row.diagnosis_gender ? gender : BLANK,
    tmp_show_diagnosis_gender: shownIf(row.diagnosis_gender),
    tmp_label: row.diagnosis_code,
    tmp_value: row.diagnosis_id,
    tmp_class: '',
  };
}

export class DiagnosisList extends CodeList<'Diagnosis', DiagnosisRow> {
  protected readonly family = 'Diagnosis';
  protected decorate = describeDiagnosis;
  handleDoSelectDiagnosisList = selectRow;
  handleDoSelectDiagnosisListAction = actOnRow;
  handleDoSelectDiagnosisListSelect = reportChoice;

  /** Read-only rows, which answer a click if there is a `cb`. Other lists on the screen keep their own. */
  setViewListDisabled(el: Element, rows: Diagnoses, marginless = false, cb?: Callback<DiagnosisRow> | null): void {
    const { listItemDisabled, listItemDisabledMarginless } = views.DiagnosisList;
    const item = marginless ? listItemDisabledMarginless : listItemDisabled;
    this.drawRows(el, { rows, item, click: cb ? this.rowHandler : undefined }, cb);
  }

  /** Takes the arguments of `setViewListDisabled`, so that a caller can choose between the two by name. */
  setViewListDisabledHorizontalMin(
    el: Element,
    rows: Diagnoses,
    _marginless?: boolean,
    cb?: Callback<DiagnosisRow> | null,
  ): void {
    const { listHorizontal: frame, listItemDisabledHorizontalMin: item } = views.DiagnosisList;
    this.drawRows(el, { rows, frame, item, click: cb ? this.rowHandler : undefined }, cb);
  }

  setViewSelect(el: Element, rows: Diagnoses, id: string, value?: Id | null, cb?: SelectCallback): void {
    const frame = fill(views.List.selectFunct, { 'select-function': `${this.rowHandler}Select` });
    const select = this.drawSelect(el, rows, frame, id, cb);
    // A value that names no diagnosis, such as the "..." of a line without one, leaves "Default".
    if (value) setSelect(select, value);
  }

  /** Adds one diagnosis at a time: after each choice it shows "Default" again. */
  setViewSelectMulti(el: Element, rows: Diagnoses, id: string, _value?: unknown, cb?: SelectCallback): void {
    const frame = fill(views.List.selectFunctMulti, { 'select-function-multi': `${this.rowHandler}SelectMulti` });
    this.drawSelect(el, rows, frame, id, cb);
  }

  handleDoSelectDiagnosisListSelectMulti(select: HTMLSelectElement): void {
    if (select.value === 'Default') return;
    reportChoice(select);
    setSelect(select, 'Default');
  }

  private drawSelect(el: Element, rows: Diagnoses, frame: string, id: string, cb?: SelectCallback): HTMLSelectElement {
    drawList(el, {
      rows: this.decorateAll(rows),
      frame: fill(frame, { 'select-id': escapeText(id) }),
      item: views.List.selectItem,
    });
    const select = find<HTMLSelectElement>(el, 'select');
    if (cb) selectCallbacks.set(select, cb);
    return select;
  }
}
