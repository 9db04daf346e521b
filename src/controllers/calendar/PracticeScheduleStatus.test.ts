/*
 * Drives the status dialog, select, settings pane and legend through the page: each test opens a
 * view, plays the server's part where one is needed, then reads the page, the requests or the
 * callback. The two sample statuses differ on purpose, one with a numeric id and one with a string
 * id, and the helpers open a fresh host for each use.
 */
import { expect, test, vi } from 'vitest';
import { click, consoleLines, enter, host, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { find, findAll } from '../../toolkit';
import { controller } from '../../utils';

/**
 * The markup in the name must come out as plain text, and the numeric id must match the string "3"
 * that a select gives back.
 */
const arrived = { schedule_status_id: 3, schedule_status_name: '<u>Arrived</u>', schedule_status_colour: '#86d99b' };
const late = { schedule_status_id: '8', schedule_status_name: 'Late', schedule_status_colour: '#fca5a5' };
const statuses = () => controller('PracticeScheduleStatus');
const legend = (cb = () => {}) =>
  controller('ScheduleStatusList').handleSetView({ el: host(), scheduleStatusList: {} }, cb);

test('a status needs a name, then a colour, and is saved with the colour picked last', () => {
  controller('ScheduleStatusNew').handleSetView({}, () => {});
  for (const [name, message] of [
    ['  ', 'All inputs are required.'],
    ['Late', 'Colour selection required.'],
  ] as const) {
    // A name of blanks counts as missing. With "Late" entered the check gets past the name and
    // stops at the colour.
    enter({ schedule_status_name: name });
    click('Save Appointment Status');
    expect(texts('#schedulestatusnew-validation')).toEqual([message]);
  }

  for (const colour of ['#86d99b', '#fca5a5']) find(document, `[data-arg="${colour}"]`).click();
  click('Save Appointment Status');
  // A single request also proves that the two refused saves sent nothing.
  expect(requestsFor('ScheduleStatusNew').map(({ fields }) => Object.values(fields))).toEqual([['Late', '#fca5a5']]);
});

test('the select says that it has loaded, then answers each choice', () => {
  const cb = vi.fn();
  // The number 8 has to preselect the status whose id is the string "8".
  statuses().handleSetViewSelectMenu(host(), 8, false, cb);
  answer('ScheduleStatus', { schedule_status_result: [arrived, late] });
  expect(texts('option:checked')).toEqual(['Late']);
  for (const value of ['3', 'Default']) enter({ 'scheduleStatus-select': value });
  expect(cb.mock.calls).toEqual([
    [null, null, 'loaded'],
    [null, arrived],
    [null, null],
  ]);
});

test('a status is removed by its id, and a select offers those of now', () => {
  statuses().handleSetView({ el: host() });
  answer('ScheduleStatus', { schedule_status_result: [late] });
  find(document, '.row button').click();
  click('Delete Item');
  expect(lastRequest('ScheduleStatus').fields).toEqual({ schedule_status_id: '8', schedule_status_active: 'false' });
  answer('ScheduleStatus', {});
  // The removal is answered first, then the list that the pane reads again.
  answer('ScheduleStatus', { schedule_status_result: [] });
  statuses().handleSetViewSelectMenu(host(), '...', true, () => {});
  answer('ScheduleStatus', { schedule_status_result: [arrived] });
  expect(texts('option')).toEqual(['Please Select', '<u>Arrived</u>']);
});

test.each(['red; position: fixed', '#fff; background: url(//example.com)', '#fff" hidden="', '#ffffff\n;top:0', ''])(
  'the stored colour %j does not reach the style attribute',
  (schedule_status_colour) => {
    legend();
    answer('ScheduleStatusList', { schedule_status_list_result: [arrived, { ...late, schedule_status_colour }] });
    // A refused colour leaves the chip and its name in place with an empty style, and the row
    // beside it keeps its own colour.
    expect(findAll(document, '.status-chip').map((chip) => [chip.textContent, chip.getAttribute('style')])).toEqual([
      ['<u>Arrived</u>', 'background-color: #86d99b'],
      ['Late', ''],
    ]);
  },
);

test('a legend that fails tells the console and its caller', () => {
  const cb = vi.fn();
  legend(cb);
  lastRequest('ScheduleStatusList').refuse('No.');
  expect(consoleLines()).toHaveLength(1);
  expect(cb.mock.calls).toEqual([[expect.stringContaining('No.'), null]]);
});
