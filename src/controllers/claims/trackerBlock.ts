/** What the blocks of the claims tracker share. */
import type { Callback } from '../../models';
import { boundRows, draw } from '../../utils';
import { blockAnswer } from '../reports/chartBlock';

export interface SummaryRow {
  label: string;
  total: string | number;
  /** The class of its texts. */
  color?: string;
  /** Its colour in the chart. */
  swatch?: string;
}

export function drawSummary(el: HTMLElement, item: string, rows: SummaryRow[]): void {
  draw(
    el,
    boundRows(
      rows.map((row) => ({ color: '', swatch: 'transparent', ...row })),
      item,
    ),
  );
}

/** `blockAnswer`, for an `el` that is emptied, since what it held is of other criteria, and stays so without figures. */
export function figuresAnswer<Answer, Results extends object>(
  el: HTMLElement,
  resultsOf: (answer: Answer) => Results | undefined,
  setView: (results: Results) => void,
  cb?: Callback<Results>,
): Callback<Answer> {
  function onAnswer(answer: Answer): void {
    const results = resultsOf(answer) || null;
    if (hasFigures(results)) setView(results);
    cb?.(null, results);
  }
  el.replaceChildren();
  return blockAnswer(el, onAnswer, (error) => cb?.(error, null));
}

export const hasFigures = <Results extends object>(results: Results | null): results is Results =>
  Object.keys(results ?? {}).length > 0;
