import { expect, test } from 'vitest';
import { host } from '../../test/page';
import { find, findAll } from '../../toolkit';
import { controller } from '../../utils';

const inputs = (el: HTMLElement) =>
  findAll<HTMLInputElement>(el, 'input').map((input) => [input.labels?.[0]?.textContent, input.id, input.value]);

test('a date range shows what it is given, defaults for the rest, and offers the picker', () => {
  const el = host();
  const startDate = { date_stringz: '%stringz_app_date%', date_val: '2024-03-07T09:00:00', date_id: 'from' };
  controller('DateTime').setViewDateRange({ el, startDate });
  expect(inputs(el)).toEqual([
    ['Date', 'from', '2024-03-07'],
    ['End Date', 'end-date', ''],
  ]);
  find(el, '#from').focus();
  expect(find(document, '.date-picker-popup').textContent).toContain('March 2024');
});

test('a time range takes the place of what the element held', () => {
  const el = host();
  controller('DateTime').setViewDateRange({ el });
  const endTime = { time_stringz: '%stringz_datetime_endtime%', time_val: '14:30', time_id: 'until' };
  controller('DateTime').setViewTimeRange({ el, endTime });
  expect(inputs(el)).toEqual([
    ['Start Time', 'start-time', ''],
    ['End Time', 'until', '14:30'],
  ]);
});
