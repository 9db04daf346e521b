import type { Callback } from '../../models';
import { lowerKeyboard } from '../../toolkit';
import { controller, latest, underOverlay } from '../../utils';

/**
 * The callback of every `handle<Type>SearchReq`. It covers the page until the answer is there, and hands `cb` the
 * failure or the rows of the answer's `results` field. When there are none, the search form that asked says so and
 * `cb` is not called. Nor is it when that form has gone, or has asked again since.
 *
 *   this.getPracticeSearch(Store.PracticeSearch(data), searchAnswer('practice_search_results', cb));
 */
export function searchAnswer<Field extends string, Row>(
  results: Field,
  cb: Callback<Row[]>,
): Callback<{ [F in Field]?: Row[] }> {
  const form = controller('Search').formInUse();
  form?.clearMessage();
  const onAnswer: Callback<{ [F in Field]?: Row[] }> = (error, answer) => {
    const rows = answer?.[results];
    if (error) cb(error, null);
    else if (rows?.length) {
      if (form) lowerKeyboard(form.el);
      cb(null, rows);
    } else form?.showNothingFound();
  };
  return underOverlay(form ? latest(form.el, onAnswer) : onAnswer);
}
