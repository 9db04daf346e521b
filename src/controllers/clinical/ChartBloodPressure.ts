/*
 * Charts blood pressure as two series, systolic and diastolic. One query serves both, since each
 * series names its own field of the readings that the inherited open is told to take from
 * chart_blood_pressure_res.
 */
import type { Data } from '../../models';
import { Store } from '../../utils';
import { measuredSeries } from './readings';
import { VitalChart } from './vitalChart';

export class ChartBloodPressure extends VitalChart {
  protected readonly type = 'BloodPressure';
  protected readonly series = [
    measuredSeries('%stringz_bloodpressure_systolic%', 'blood_pressure_systolic'),
    measuredSeries('%stringz_bloodpressure_diastolic%', 'blood_pressure_diastolic'),
  ];

  handleSetView({ el, chartBloodPressure }: { el: HTMLElement; chartBloodPressure: Data<'ChartBloodPressure'> }): void {
    const query = Store.ChartBloodPressure(chartBloodPressure);
    query.get(
      query,
      this.open(el, (answer) => answer.chart_blood_pressure_res),
    );
  }
}
