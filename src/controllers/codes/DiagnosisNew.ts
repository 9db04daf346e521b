import type { Callback } from '../../models';
import type { DiagnosisRow } from '../../models/codes/records';
import { fill } from '../../utils';
import { views } from '../../views';
import { AddScreen } from './addScreens';
import { DiagnosisPicker, type PickerOptions, pickerAround } from './diagnosisPicker';

/** The add screen for diagnoses, on which a pick returns at once, and the picker. */
export class DiagnosisNew extends AddScreen<'Diagnosis'> {
  protected readonly type = 'Diagnosis';
  protected readonly searchLabel = '%stringz_diagnosisnew_searchfordiagnosis%';

  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    const { wrapper, contentSearch } = views.DiagnosisNew;
    this.open(el, fill(wrapper, { 'diagnosisnew-content': contentSearch }));
    cb?.();
    const { host } = this;
    if (host) this.setViewSearch(host.returnWithDiagnosis);
  }

  /** The picker that other screens embed. `cb` gets the chosen diagnoses at once, and after every change. */
  handleSetViewInput(options: PickerOptions, cb: Callback<DiagnosisRow[]>): void {
    new DiagnosisPicker(options, cb).choose(options.diagnosis ?? []);
  }

  handleDoLiveSearch(input: Element): void {
    pickerAround(input)?.live.search();
  }

  handleDoSubmitSearchUi(form: Element): void {
    pickerAround(form)?.live.submit();
  }

  handleDoSelectDiagnosisResult(position: string, row: Element): void {
    pickerAround(row)?.live.pick(position);
  }

  handleDoDismissUi(control: Element): void {
    pickerAround(control)?.live.dismiss();
  }

  handleDoAddMoreUi(control: Element): void {
    pickerAround(control)?.openPalette();
  }
}
