/*
 * Draws diagnoses as read-only rows or as selects that stand inside the lines of another list. The
 * drawing of rows and the routing of clicks come from `CodeList`; added here are the display
 * fields and the two kinds of select, which share one drawing function. A select reports the index
 * of its line together with the chosen value, so one callback can serve a whole list of lines.
 */
import type { Callback, Id } from '../../models';
import type { DiagnosisRow } from '../../models/codes/records';
import { holdPassedOptions, setSelect } from '../../toolkit';
import { type Action, escapeText, isSameId, shownIf, wording } from '../../utils';
import { views } from '../../views';
import { answerSelect, drawSelect } from '../core/choices';
import { actOnRow, CodeList, type Rows, selectRow } from './codeList';

type Diagnoses = Rows<DiagnosisRow>;

/** `line` is the index of the list row in which the select stands; `value` a diagnosis id, "Default" or "Undo". */
type SelectCallback = (line: number, value: string) => void;

/**
 * A non-breaking space, so that a cell without a value still has content.
 */
const BLANK = '&nbsp;';

/**
 * Shared by both selects. `val` is taken out of the options because only the row it matches is
 * passed on, as `chosen`.
 */
function drawDiagnosisSelect(
  el: HTMLElement,
  { val, ...select }: { template: string; id: string; handler: Action; rows: readonly DiagnosisRow[]; val?: Id | null },
  onChange: SelectCallback,
): HTMLSelectElement {
  const options = { textOf: (row: DiagnosisRow) => row.diagnosis_code, idOf: (row: DiagnosisRow) => row.diagnosis_id };
  // A `val` that is no listed row's id, such as "...", finds nothing, and the select then shows
  // "Default".
  const chosen = select.rows.find((row) => isSameId(row.diagnosis_id, val));
  // The line is looked up when the choice is made, not when the select is drawn, so a `data-arg`
  // that has changed since is respected. Outside such an `li` it would be NaN.
  const drawn = drawSelect(el, { ...select, ...options, chosen, id: escapeText(select.id) }, (value) =>
    onChange(Number(el.closest<HTMLElement>('li[data-arg]')?.dataset.arg), value),
  );
  drawn.ariaLabel = wording('%stringz_diagnosis_diagnosis%');
  // It stands among the inputs of a line.
  drawn.ariaDescription = el.closest('li')?.querySelector('[aria-description]')?.ariaDescription ?? null;
  return drawn;
}

/** The display fields of a diagnosis. */
export function describeDiagnosis(row: DiagnosisRow): object {
  // Strictly the boolean: a stored text "true" counts as invalid.
  const valid = row.diagnosis_valid === true;
  // Used below only if the row has a gender; without one the field is blank.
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
  };
}

/**
 * The selects name their handlers as text, "DiagnosisList." plus the field's name, so renaming
 * such a field means changing that text too.
 */
export class DiagnosisList extends CodeList<'Diagnosis', DiagnosisRow> {
  protected readonly family = 'Diagnosis';
  protected decorate = describeDiagnosis;
  readonly handleDoSelectDiagnosisList = selectRow;
  readonly handleDoSelectDiagnosisListAction = actOnRow;
  readonly handleDoSelectDiagnosisListSelect = answerSelect;
  readonly handleDoSelectDiagnosisListSelectMulti = answerSelect;

  /** Read-only rows, which answer a click if there is a `cb`. Other lists on the screen keep their own. */
  setViewListDisabled(el: Element, rows: Diagnoses, marginless = false, cb?: Callback<DiagnosisRow> | null): void {
    const { listItemDisabled, listItemDisabledMarginless } = views.DiagnosisList;
    const item = marginless ? listItemDisabledMarginless : listItemDisabled;
    // Without a `cb` the rows get no click handler at all.
    this.drawRows(el, { rows, item, click: cb ? this.rowHandler : undefined }, cb);
  }

  /** Takes the arguments of `setViewListDisabled`, so that a caller can choose between the two by name. */
  setViewListDisabledHorizontalMin(
    el: Element,
    rows: Diagnoses,
    _marginless?: boolean,
    cb?: Callback<DiagnosisRow> | null,
  ): void {
    // `_marginless` is accepted but has no effect; this layout has a single row template.
    const { listHorizontal: frame, listItemDisabledHorizontalMin: item } = views.DiagnosisList;
    this.drawRows(el, { rows, frame, item, click: cb ? this.rowHandler : undefined }, cb);
  }

  setViewSelect(el: HTMLElement, rows: Diagnoses, id: string, val?: Id | null, cb?: SelectCallback): void {
    const handler = 'DiagnosisList.handleDoSelectDiagnosisListSelect';
    const drawing = { template: views.List.selectFunct, id, handler, rows: rows ?? [], val } as const;
    drawDiagnosisSelect(el, drawing, (line, value) => cb?.(line, value));
  }

  /** Adds one diagnosis at a time: after each choice it shows "Default" again. */
  setViewSelectMulti(el: HTMLElement, rows: Diagnoses, id: string, _value?: unknown, cb?: SelectCallback): void {
    // `_value` is ignored too: no `val` is passed, so the select starts at "Default".
    const handler = 'DiagnosisList.handleDoSelectDiagnosisListSelectMulti';
    const drawing = { template: views.List.selectFunctMulti, id, handler, rows: rows ?? [] } as const;
    // The callback uses `select`, which is assigned only once the drawing has returned. That works
    // because it runs on a later choice, not during the drawing.
    const select = drawDiagnosisSelect(el, drawing, (line, value) => {
      // "Default" is the resting state, not a choice; "Undo" does reach the caller.
      if (value === 'Default') return;
      cb?.(line, value);
      setSelect(select, 'Default');
    });
    holdPassedOptions(select);
  }
}
