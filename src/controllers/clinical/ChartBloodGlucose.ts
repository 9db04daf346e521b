/*
 * Charts blood glucose as a single series. The query is built from the given data, and the
 * callback made by the inherited open takes the readings out of the answer's
 * chart_blood_glucose_res.
 */
import type { Data } from '../../models';
import { Store } from '../../utils';
import { measuredSeries } from './readings';
import { VitalChart } from './vitalChart';

export class ChartBloodGlucose extends VitalChart {
  protected readonly type = 'BloodGlucose';
  protected readonly series = [measuredSeries('%stringz_bloodglucose_total%', 'blood_glucose_total')];

  handleSetView({ el, chartBloodGlucose }: { el: HTMLElement; chartBloodGlucose: Data<'ChartBloodGlucose'> }): void {
    const query = Store.ChartBloodGlucose(chartBloodGlucose);
    query.get(
      query,
      this.open(el, (answer) => answer.chart_blood_glucose_res),
    );
  }
}
