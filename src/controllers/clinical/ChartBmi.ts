/*
 * Fetches BMI readings and hands the `chart_bmi_res` part of the answer to the callback that the
 * inherited `open` makes for the host element. Two series name a field, while the third gets its
 * values from `bmiOf`.
 */
import type { Data } from '../../models';
import { Store } from '../../utils';
import { bmiOf, measuredSeries } from './readings';
import { VitalChart } from './vitalChart';

export class ChartBmi extends VitalChart {
  protected readonly type = 'Bmi';
  protected readonly series = [
    measuredSeries('%stringz_bmi_weight%', 'bmi_weight'),
    measuredSeries('%stringz_bmi_height%', 'bmi_height'),
    { labelKey: '%stringz_bmi_bmi%', read: bmiOf },
  ];

  handleSetView({ el, chartBmi }: { el: HTMLElement; chartBmi: Data<'ChartBmi'> }): void {
    const query = Store.ChartBmi(chartBmi);
    query.get(
      query,
      this.open(el, (answer) => answer.chart_bmi_res),
    );
  }
}
