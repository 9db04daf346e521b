/** What the tabs of the practice performance screen share. */

import type { Callback } from '../../models';
import { RANKS_IN_BLOCK } from '../../models/reports/performance';
import { find } from '../../toolkit';
import { controller, underOverlay, utils } from '../../utils';
import { setPrintRegion } from '../../utils/Print';
import { blockAnswer, drawLegend } from './chartBlock';
import type { Stages } from './performanceFigures';

const { colorPieBlue, colorPieOrange, colorPieGrey } = utils.colors;

export const CLAIMED = { label: '%stringz_reportincomesummary_claimed%', color: colorPieBlue };
export const PROCESSED = { label: '%stringz_reportincomesummary_processed%', color: colorPieOrange };

/** In the order of `Stages`. */
export const STAGES = [CLAIMED, PROCESSED, { label: '%stringz_reportincomesummary_paid%', color: colorPieGrey }];

const AXES = { xGridLines: false, yTicks: { min: 0 } };
const UPRIGHT_LABELS = { autoSkip: false, minRotation: 90, maxRotation: 90 };

/** For a tab's first request. `take` draws the answer and gives its results, which go to the screen. */
export function tabAnswer<Answer, Results>(
  el: HTMLElement,
  cb: Callback<Results>,
  take: (answer: Answer) => Results | undefined,
): Callback<Answer> {
  setPrintRegion();
  const onAnswer = (answer: Answer) => cb(null, take(answer) ?? null);
  return underOverlay(blockAnswer(el, onAnswer, (error) => cb(error, null)));
}

/** The three stages of each point, as lines or as bars side by side. */
export function drawStages(
  kind: 'line' | 'bar',
  { el, legendEl }: { el: HTMLElement; legendEl: HTMLElement },
  points: { label: string; stages: Stages }[],
): void {
  const datasets = STAGES.map(({ label, color }, stage) => ({
    label: utils.stringz.get(label),
    data: points.map(({ stages }) => stages[stage]),
    borderColor: color,
    backgroundColor: color,
  }));
  const data = { labels: points.map(({ label }) => label), datasets };
  if (kind === 'line') controller('Charts').setViewLineChart(el, data, AXES, true);
  else controller('Charts').setViewBarChart(el, data, { ...AXES, xTicks: UPRIGHT_LABELS }, true);
  drawLegend(legendEl, STAGES);
}

/** The select in the tab's `report-span`. It answers with the number of ranks before the chosen block. */
export function drawRankSelect(tab: HTMLElement, onOffset: (offset: number) => void): void {
  const select = { el: find(tab, '#report-span'), elDes: '%stringz_report_topselection%' };
  controller('SpanSelect').setViewTopFifty(select, (_, span) => {
    if (span) onOffset(Number(span.label) - RANKS_IN_BLOCK);
  });
}
