/*
 * Answers the dashboard's counts one after another, and checks the lines shown, the requests made
 * and the filter with which each line opens the log. A request goes out only when the one before
 * it is answered, so `count` looks up the last request anew for each result.
 */
import { expect, test, vi } from 'vitest';
import { click, consoleLines, host, texts } from '../../test/page';
import { lastRequest, requests } from '../../test/server';
import { controller, Store } from '../../utils';

const NOT_COUNTED = 'Not All Claims Could Be Counted.';

function count(...answers: (number | string)[]): HTMLElement {
  const el = host();
  controller('PracticeRequiresAttention').handleSetView({ el });
  for (const result of answers) {
    const request = lastRequest('PracticeRequiresAttention');
    if (result === 'fails') request.refuse();
    else request.answer({ practice_requires_attention_result: result });
  }
  return el;
}

// A zero draws no line, whether it comes as a number or a string. A failure does not stop the
// later counts; its warning stands after their lines, and nothing is logged.
test.each([
  [[0, '0', 'none', 0], ['No Advised Priorities To Action']],
  [
    ['3', 0, 0, 2],
    ['Response Pending : 3', 'Rejected : 2'],
  ],
  [[0, 'fails', 0, 0], [NOT_COUNTED]],
  [
    ['fails', 0, 1, 0],
    ['Send Later Claim : 1', NOT_COUNTED],
  ],
])('the counts %j show %j', (answers, shown) => {
  const el = count(...answers);
  expect([texts('button, p', el), consoleLines()]).toEqual([shown, []]);
});

test('no further count is asked for once the user has left', () => {
  // The first answer has already sent the second request when the host is removed, so two types
  // are expected, not one.
  count(1).remove();
  lastRequest('PracticeRequiresAttention').answer({ practice_requires_attention_result: 1 });
  expect(requests.map(({ fields }) => fields.practice_requires_attention_type)).toEqual([
    'responsepending',
    'incomplete',
  ]);
});

// Rejected claims are filtered by status, the others by state.
test.each([
  ['Response Pending', { edi_filter_state: 'responsepending' }],
  ['Send Later', { edi_filter_state: 'sendlater' }],
  ['Rejected', { edi_filter_status: 'rejected' }],
])('%s opens the EDI log with %j', (line, filter) => {
  const init = vi.spyOn(controller('App'), 'init').mockImplementation(() => {});
  click(line, count(1, 1, 1, 1));
  expect(init.mock.calls).toEqual([['EdiLog', { ediFilter: Store.EdiFilter(filter) }]]);
});
