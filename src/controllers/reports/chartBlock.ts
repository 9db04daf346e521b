/** A block of a `ChartReportScreen`, which asks for its own figures and draws them. */
import type { Callback } from '../../models';
import { controller, drawList, orReport, whileLoading } from '../../utils';
import { views } from '../../views';

const NO_ANSWER = 'no answer';

/**
 * `whileLoading` and `orReport` for a block, to which an answer of null is a failure too: it must not read as "no
 * results". Wrap it in `underOverlay` for a request that the whole screen waits for.
 */
export function blockAnswer<Answer>(
  el: HTMLElement,
  onAnswer: (answer: Answer) => void,
  onFailure?: (error: string) => void,
): Callback<Answer> {
  function take(answer: Answer | null): void {
    if (answer) return onAnswer(answer);
    controller('Loading').setViewFailure(el);
    onFailure?.(NO_ANSWER);
  }
  return whileLoading(el, orReport(take, onFailure));
}

/** The labels may be keys. */
export function drawLegend(el: HTMLElement, entries: readonly { label: string; color: string }[]): void {
  drawList(el, { rows: entries, item: views.Chart.legend });
}
