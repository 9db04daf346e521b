import type { Callback } from '../../models';
import type { DiagnosisRow } from '../../models/codes/records';
import { Controller } from '../../utils';
import { DiagnosisPicker, type PickerOptions, pickerAround } from './diagnosisPicker';

export class DiagnosisNew extends Controller {
  /** The picker that other screens embed. `cb` gets the chosen diagnoses at once, and after every change. */
  handleSetViewInput(options: PickerOptions, cb: Callback<DiagnosisRow[]>): void {
    new DiagnosisPicker(options, cb).choose(options.diagnosis ?? []);
  }

  handleDoLiveSearch(input: Element): void {
    pickerAround(input)?.search();
  }

  handleDoSelectDiagnosisResult(position: string, row: Element): void {
    pickerAround(row)?.pick(Number(position));
  }

  handleDoAddMoreUi(control: Element): void {
    pickerAround(control)?.openPalette();
  }
}
