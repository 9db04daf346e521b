import type { Reading } from '../../models/clinical/vitals';
import { fill } from '../../utils';
import { views } from '../../views';
import { bmiOf } from './readings';
import { VitalInput } from './vitalSigns';

export class BmiNew extends VitalInput {
  protected readonly type = 'Bmi';

  /** A stored reading shows its figure, if one can be worked out. */
  protected override getViewForm(reading: Reading): string {
    const bmi = reading.bmi_id && bmiOf(reading);
    return bmi ? fill(views.Bmi.formOutput, { tmp_bmi_bmi: String(bmi) }) : views.Bmi.formInput;
  }
}
