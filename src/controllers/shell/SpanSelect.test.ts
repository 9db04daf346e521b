/*
 * Draws the range select through its controller, enters option values and checks which callback is
 * answered, and with what.
 */
import { expect, test, vi } from 'vitest';
import { enter, host, texts } from '../../test/page';
import { controller } from '../../utils';

test('a size calls back with its option, the prompt with nothing', () => {
  const cb = vi.fn();
  controller('SpanSelect').setViewTopFifty({ el: host() }, cb);
  expect(texts('option')).toEqual(['Select A Range', '10', '20', '30', '40', '50']);

  // An option's value is its position in the list, so '0' gives the label 10 and '4' gives 50.
  // 'Default' parses to NaN, matches no entry and so arrives as null.
  for (const spanselect of ['0', '4', 'Default']) enter({ spanselect });
  expect(cb.mock.calls).toEqual([
    [null, { label: '10' }],
    [null, { label: '50' }],
    [null, null],
  ]);
});

test('the select drawn last has its own id and prompt, and takes over the callback', () => {
  const [first, second] = [vi.fn(), vi.fn()];
  controller('SpanSelect').setViewTopFifty({ el: host() }, first);
  controller('SpanSelect').setViewTopFifty({ el: host(), elId: 'top', elDes: '%stringz_report_topselection%' }, second);
  expect(texts('#top option')[0]).toBe('Show Top');

  enter({ spanselect: '2' });
  expect(first).not.toHaveBeenCalled();
  expect(second).toHaveBeenCalledWith(null, { label: '30' });
});
