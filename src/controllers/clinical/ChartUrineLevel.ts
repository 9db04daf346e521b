/*
 * Fetches urine level readings for one host element: the query is built from the given data, and
 * the callback from the inherited `open` picks `chart_urine_level_res` out of the answer for the
 * single series.
 */
import type { Data } from '../../models';
import { Store } from '../../utils';
import { measuredSeries } from './readings';
import { VitalChart } from './vitalChart';

export class ChartUrineLevel extends VitalChart {
  protected readonly type = 'UrineLevel';
  protected readonly series = [measuredSeries('%stringz_urinelevel_total%', 'urine_level_total')];

  handleSetView({ el, chartUrineLevel }: { el: HTMLElement; chartUrineLevel: Data<'ChartUrineLevel'> }): void {
    const query = Store.ChartUrineLevel(chartUrineLevel);
    query.get(
      query,
      this.open(el, (answer) => answer.chart_urine_level_res),
    );
  }
}
