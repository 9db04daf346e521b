/*
 * Turns the answer to a request for readings into a line chart with a legend. A subclass supplies
 * the kind of reading and the series; `open` returns the callback, which draws the template first
 * and then fills the two hosts found in it. Chart and legend are built from the same series in the
 * same order, which keeps their colours matched.
 */
import type { Callback } from '../../models';
import { type Reading, VITALS } from '../../models/clinical/vitals';
import { find } from '../../toolkit';
import { Controller, controller, draw, drawList, orReport, utils, whileLoading } from '../../utils';
import { views } from '../../views';
import { type Series, topOf } from './readings';

/** One kind of a person's readings over time. Without readings its element stays empty. */
export abstract class VitalChart extends Controller {
  /**
   * Picks both the template, `Chart` plus this name, and the field that holds a reading's
   * timestamp.
   */
  protected abstract readonly type: 'BloodPressure' | 'Bmi' | 'BloodGlucose' | 'UrineLevel';
  protected abstract readonly series: Series[];

  /** The callback of the chart's request. */
  protected open<Answer>(el: HTMLElement, readingsOf: (answer: Answer) => Reading[] | undefined): Callback<Answer> {
    const onAnswer = (answer: Answer | null) => {
      const readings = answer && readingsOf(answer);
      if (!readings?.length) return;
      draw(el, views[`Chart${this.type}`].content);
      this.setViewLineChart(find(el, '.report-line-chart'), find(el, '.vital-chart-legend'), readings);
    };
    return whileLoading(el, orReport(onAnswer));
  }

  private setViewLineChart(el: HTMLElement, legendEl: HTMLElement, readings: Reading[]): void {
    // The first colour of the palette is skipped: series 0 takes entry 1, series 1 takes entry 2.
    // Past the end the colour is an empty text.
    const colourOf = (position: number) => utils.colors.colorsHex[position + 1] ?? '';
    const labels = readings.map((reading) =>
      utils.datetime.setFriendly(reading[`${VITALS[this.type].word}_timestamp`]),
    );
    const datasets = this.series.map(({ labelKey, read }, i) => ({
      label: utils.stringz.get(labelKey),
      borderColor: colourOf(i),
      data: readings.map(read),
    }));
    // All series share one axis, so its end comes from their values together.
    const yTicks = { min: 0, max: topOf(datasets.flatMap(({ data }) => data)) };
    controller('Charts').setViewLineChart(el, { labels, datasets }, { xGridLines: false, yTicks }, true);
    const rows = this.series.map(({ labelKey }, i) => ({ label: labelKey, color: colourOf(i) }));
    drawList(legendEl, { rows, item: views.Chart.legend });
  }
}
