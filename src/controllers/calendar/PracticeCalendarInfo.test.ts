import { beforeEach, describe, expect, test, vi } from 'vitest';
import type { Appointment } from '../../models/calendar/appointments';
import { click, consoleLines, enter, grant, storeSession, texts } from '../../test/page';
import { answer, lastRequest, requests, requestsFor } from '../../test/server';
import { find } from '../../toolkit';
import { controller } from '../../utils';
import { main } from '../shell/main';

let lastId = 0;

function appointment(name: string, times: string, schedule_date = '2024-03-15'): Appointment {
  const [schedule_start_time, schedule_end_time] = times.split('-');
  return {
    schedule_schedule: { schedule_id: ++lastId, schedule_date, schedule_start_time, schedule_end_time },
    schedule_person: { person_first_name: name },
  };
}

const ofAnotherDay = (length: number) =>
  Array.from({ length }, () => appointment('Other', '08:00-08:09', '2024-03-02'));
const answerPage = (practice_calendar_results: Appointment[]) =>
  answer('PracticeCalendar', { practice_calendar_results });
const asked = () => Object.values(lastRequest('PracticeCalendar').fields).join(' / ');
const cell = (hour: number, number: number) => find(document, `#hour-${hour} [id="min-${number}"]`);
const next = () => find(document, '[aria-label="Click For Next"]').click();

function press(pressed: HTMLElement): void {
  for (const type of ['mousedown', 'mouseup', 'click']) pressed.dispatchEvent(new MouseEvent(type, { bubbles: true }));
}

const times = () =>
  ['schedule_start_time', 'schedule_end_time'].map((id) => find<HTMLInputElement>(document, `#${id}`).value).join('-');

function confirm(schedule_start_time: string, schedule_end_time: string): string | undefined {
  enter({ schedule_start_time, schedule_end_time });
  click('Confirm');
  return texts('#calender-timespan-validation')[0];
}

beforeEach(() => {
  vi.setSystemTime(new Date(2024, 2, 15, 9));
  storeSession();
  grant('Appointment', 'ADD');
  grant('Appointment', 'EDIT');
  controller('App').init('PracticeCalendar');
  return () => void vi.useRealTimers();
});

test('a page full of other days is not the last, and later pages leave the selection and typed times alone', () => {
  expect(asked()).toBe('2024-03-15 / 0');
  answerPage(ofAnotherDay(10));
  expect(asked()).toBe('2024-03-15 / 10');
  press(cell(11, 1));
  enter({ schedule_end_time: '11:45' });

  answerPage([appointment('Late', '08:30-09:00')]);
  expect(requestsFor('PracticeCalendar')).toHaveLength(2);
  expect(texts('.schedule-person')).toEqual(['Late']);
  expect(find(document, '.time-cell-selected')).toBe(cell(11, 1));
  expect(find<HTMLInputElement>(document, '#schedule_end_time').value).toBe('11:45');
  expect(confirm('08:00', '08:30')).toMatch(/overlap/);
  expect(confirm('08:00', '08:29')).toBeUndefined();
});

test('the free time before and after an appointment is selected apart from it, also if it was booked since', () => {
  const ann = appointment('Ann', '08:10-08:29');
  answerPage([ann, ...ofAnotherDay(9)]);
  const shown = [cell(8, 1), cell(8, 2), cell(8, 3), cell(8, 4), cell(8, 5)].map((pressed) => {
    press(pressed);
    controller('Lightbox').removeViewFullscreen();
    return times();
  });
  expect(shown).toEqual(['08:00-08:09', '08:10-08:19', '08:20-08:29', '08:30-08:39', '08:30-08:49']);
  answerPage([appointment('Ben', '08:30-08:39')]);
  press(cell(8, 6));
  expect(times()).toBe('08:40-08:59');
});

test.each([
  ['', '09:00', 'All inputs are required.'],
  ['08:00', '99:99', 'Invalid input, time required.'],
  ['8:00', '09:00', 'Invalid input, time required.'],
  ['23:00', '24:00', 'Invalid input, time required.'],
  ['08:30', '08:30', 'End time cannot be before start time.'],
])('"%s" to "%s": %s', (start, end, message) => {
  answerPage([appointment('Booked', '08:00-08:59')]);
  expect(confirm(start, end)).toBe(message);
});

test('after a failed page the view says so, and the next date begins anew', () => {
  answerPage([appointment('First', '08:00-08:09'), ...ofAnotherDay(9)]);
  lastRequest('PracticeCalendar').refuse();
  expect(texts('#practicecalendar-state .loading-failure')).toHaveLength(1);

  next();
  lastRequest('PracticeCalendar').refuse();
  expect(texts('#practicecalendar-datecontrols h2, .schedule-person')).toEqual(['2024-03-15', 'First']);
  next();
  expect(asked()).toBe('2024-03-16 00:00:00 / 0');
  answerPage([appointment('Second', '08:00-08:09', '2024-03-16')]);
  expect(texts('.schedule-person, .loading-failure')).toEqual(['Second']);
});

test('an arrow moves by the period that was chosen, though its view is still on the way', () => {
  answerPage([]);
  click('Month');
  answerPage([]);
  click('Day');
  next();
  expect(asked()).toBe('2024-03-16 00:00:00 / 0');
});

test.each<[string, () => void]>([
  ['day', next],
  [
    'location',
    () => {
      main.location = String(Number(main.location) + 1);
      main.locationCb?.(null, main.location);
    },
  ],
])('while another %s is on its way, nothing can be booked', (_, move) => {
  const held = () => ['#schedule_start_time', '#hour-8'].map((part) => !!find(document, part).closest('[inert]'));
  answerPage([]);
  for (const end of [() => answerPage(ofAnotherDay(10)), () => lastRequest('PracticeCalendar').refuse()]) {
    move();
    expect(held()).toEqual([true, true]);
    end();
    expect(held()).toEqual([false, false]);
  }
});

test('left open overnight, the calendar books nothing on the day before, but stays at a day that was chosen', () => {
  const bookedDay = () => document.querySelector<HTMLInputElement>('#schedule_new_date')?.value;
  answerPage([]);
  enter({ schedule_start_time: '08:00', schedule_end_time: '08:29' });
  vi.setSystemTime(new Date(2024, 2, 16, 8));
  click('Confirm');
  expect(bookedDay()).toBeUndefined();
  answerPage([]);
  confirm('08:00', '08:29');
  expect(bookedDay()).toBe('2024-03-16');

  click('Go Back', find(document, 'dialog'));
  for (const _ of [1, 2]) next();
  answerPage([]);
  vi.setSystemTime(new Date(2024, 2, 17, 8));
  confirm('08:00', '08:29');
  expect(bookedDay()).toBe('2024-03-18');
});

test.each([
  ['Change Status', 'Confirm'],
  ['Delete', 'Proceed'],
])('after "%s", the day on show stays, and takes the next booking', (action, confirmation) => {
  answerPage([]);
  next();
  answerPage([appointment('Ann', '08:00-08:09', '2024-03-16')]);
  click('Ann');
  click(action);
  if (action === 'Change Status') answer('ScheduleStatus', { schedule_status_result: [{ schedule_status_id: 2 }] });
  click(confirmation);
  answer('ScheduleEdit', {});
  expect(asked()).toBe('2024-03-16 00:00:00 / 0');
  enter({ schedule_start_time: '09:00', schedule_end_time: '09:29' });
  answerPage([]);
  click('Confirm');
  expect(find<HTMLInputElement>(document, '#schedule_new_date').value).toBe('2024-03-16');
});

describe('while the day is read again', () => {
  const ann = appointment('Ann', '06:00-06:09');
  const ben = appointment('Ben', '07:00-07:09');
  const cas = appointment('Cas', '08:00-08:09');
  const dan = appointment('Dan', '09:00-09:09');
  const arrived = { schedule_status_id: 2, schedule_status_name: 'Arrived' };
  const shown = () => texts('.schedule-label');
  const button = (name: string) => find(document, `.schedule-label[title^="${name},"]`);

  function change(name: string, action: 'Change Status' | 'Delete'): void {
    button(name).focus();
    button(name).click();
    click(action);
    if (action === 'Delete') return click('Proceed');
    answer('ScheduleStatus', { schedule_status_result: [arrived] });
    enter({ 'scheduleStatus-select': '2' });
    click('Confirm', find(document, 'dialog'));
  }

  beforeEach(() => answerPage([ann, ben, dan]));

  test('a change that was stored shows at once, what stands stays, and what colleagues did comes', () => {
    change('Ann', 'Change Status');
    expect(shown()).toEqual(['Ann', 'Ben', 'Dan']);
    answer('ScheduleEdit', {});
    expect(shown()).toEqual(['Ann Arrived', 'Ben', 'Dan']);
    expect(document.activeElement).toBe(button('Ann'));
    enter({ schedule_start_time: '11:00' });

    answerPage([{ ...ann, schedule_status: arrived }, ben, cas, ...ofAnotherDay(7)]);
    expect(shown()).toEqual(['Ann Arrived', 'Ben', 'Cas', 'Dan']);
    answerPage(ofAnotherDay(3));
    expect(shown()).toEqual(['Ann Arrived', 'Ben', 'Cas']);
    expect(document.activeElement).toBe(button('Ann'));
    expect(find<HTMLInputElement>(document, '#schedule_start_time').value).toBe('11:00');
  });

  test('what stands stays until the last page, in whichever order the days come', () => {
    change('Ann', 'Change Status');
    answer('ScheduleEdit', {});
    answerPage([dan, ...ofAnotherDay(9)]);
    answerPage(ofAnotherDay(10));
    answerPage([{ ...ann, schedule_status: arrived }, ...ofAnotherDay(9)]);
    expect(shown()).toEqual(['Ann Arrived', 'Ben', 'Dan']);
    answerPage([ben]);
    expect(shown()).toEqual(['Ann Arrived', 'Ben', 'Dan']);
  });

  test('a deleted appointment is gone at once, and leaves its time free though the reading fails', () => {
    change('Ben', 'Delete');
    answer('ScheduleEdit', {});
    lastRequest('PracticeCalendar').refuse();
    expect(shown()).toEqual(['Ann', 'Dan']);
    expect(texts('.loading-failure')).toHaveLength(1);
    expect(confirm('07:00', '07:09')).toBeUndefined();
  });

  test('a change that was refused does not show', () => {
    change('Ann', 'Change Status');
    lastRequest('ScheduleEdit').refuse();
    expect(shown()).toEqual(['Ann', 'Ben', 'Dan']);
  });

  test('the last appointment of a day can go', () => {
    click('Week');
    answerPage([ann]);
    click('Ann');
    click('Delete');
    click('Proceed');
    lastRequest('ScheduleEdit').refuse();
    expect(texts('.schedule-block')).toHaveLength(1);
    answerPage([]);
    expect(texts('.schedule-block')).toEqual([]);
  });

  test.each(['answered', 'refused'])("another location's appointments go once its reading is %s", (end) => {
    main.location = '3';
    main.locationCb?.(null, '3');
    expect(shown()).toEqual(['Ann', 'Ben', 'Dan']);
    if (end === 'refused') lastRequest('PracticeCalendar').refuse();
    else answerPage([cas, ...ofAnotherDay(9)]);
    expect(shown()).toEqual(end === 'refused' ? [] : ['Cas']);
  });
});

test('no further page is asked for once the calendar is left', () => {
  controller('App').init('Patient');
  answerPage(ofAnotherDay(10));
  expect(requestsFor('PracticeCalendar')).toHaveLength(1);
});

test('a shared cell shows both names and opens the later one, while each name opens its own', () => {
  answerPage([appointment('Ann', '08:00-08:04'), appointment('Ben', '08:05-08:09')]);
  expect(texts('.schedule-person', cell(8, 1))).toEqual(['Ann', 'Ben']);
  cell(8, 1).click();
  click('Ann', cell(8, 1));
  expect(texts('dialog h2')).toEqual(['Ben', 'Ann']);
});

test('the week puts blocks in order whichever way they come, and each opens its own', () => {
  answerPage([]);
  click('Week');
  answerPage([appointment('Noon', '12:00-12:09'), ...ofAnotherDay(9)]);
  answerPage([appointment('Dawn', '06:00-06:09')]);
  expect(texts('#day-5 .schedule-person')).toEqual(['Dawn', 'Noon']);
  click('Dawn');
  expect(texts('dialog h2')).toEqual(['Dawn']);
});

test.each([
  ['#86d99b', ''],
  ['#1e3a8a', 'rgb(255, 255, 255)'],
  ['#800', 'rgb(255, 255, 255)'],
  ['#FFC724', ''],
])('on the colour %s the text is legible', (schedule_status_colour, colour) => {
  answerPage([{ ...appointment('Ann', '08:00-08:09'), schedule_status: { schedule_status_colour } }]);
  expect(find(cell(8, 1), '[style]').style.color).toBe(colour);
});

test('a colour that is none reaches no style attribute', () => {
  const schedule_status = { schedule_status_colour: 'red; position: fixed' };
  answerPage([{ ...appointment('Ann', '08:00-08:09'), schedule_status }]);
  expect(cell(8, 1).outerHTML).not.toContain('fixed');
  expect(cell(8, 1).className).toContain('background-color-dark-gray');
});

describe('a booking', () => {
  const shown = () => [find<HTMLInputElement>(document, '#patient_search').value, ...texts('dialog option:checked')];

  function bookAnn(): void {
    enter({ patient_search: '1' });
    const patient = { account_account: { account_uuid: '1' }, account_dependent: [{ person_first_name: 'Ann' }] };
    answer('PatientSearch', { patient_search_results: [patient] });
    click('Ann');
    click('Save Appointment');
  }

  beforeEach(() => {
    answerPage([]);
    confirm('08:00', '08:29');
  });

  test('that is refused comes back for the same time, and never for another', () => {
    const answerStatuses = () =>
      answer('ScheduleStatus', {
        schedule_status_result: [{ schedule_status_id: 3, schedule_status_name: 'Arrived' }],
      });
    answerStatuses();
    enter({ 'scheduleStatus-select': '3' });
    bookAnn();
    const first = lastRequest('ScheduleNew');
    first.refuse();
    click('Confirm');
    answerStatuses();
    expect(shown()).toEqual(['1 - Ann', 'Arrived']);
    click('Save Appointment');
    expect(requestsFor('ScheduleNew').map(({ fields }) => fields)).toEqual([first.fields, first.fields]);

    lastRequest('ScheduleNew').refuse();
    confirm('09:00', '09:29');
    answerStatuses();
    expect(shown()).toEqual(['', 'Please Select']);
    expect(texts('#schedulenew-btn-save')).toEqual([]);
  });

  test('shows at once, and its time is taken', () => {
    answer('ScheduleStatus', {
      schedule_status_result: [{ schedule_status_id: 3, schedule_status_name: 'Arrived' }],
    });
    enter({ 'scheduleStatus-select': '3' });
    bookAnn();
    expect(texts('.schedule-label')).toEqual([]);
    answer('ScheduleNew', { schedule_new_schedule: { schedule_id: 77 } });
    expect(texts('.schedule-label, .schedule-time')).toEqual(['Ann Arrived', '08:00 - 08:29']);
    expect(find<HTMLInputElement>(document, '#schedule_start_time').value).toBe('');
    expect(confirm('08:10', '08:19')).toMatch(/overlap/);
  });

  test('leaves the times that were typed since', () => {
    bookAnn();
    enter({ schedule_start_time: '15:00' });
    answer('ScheduleNew', { schedule_new_schedule: { schedule_id: 77 } });
    expect(find<HTMLInputElement>(document, '#schedule_start_time').value).toBe('15:00');
  });

  test('that is answered without an appointment is told, held back once, and then sent again', () => {
    bookAnn();
    answer('ScheduleNew', {});
    expect(consoleLines()).toEqual([expect.stringContaining('did not confirm the appointment')]);
    answerPage([]);
    for (const sent of [1, 2]) {
      click('Confirm');
      click('Save Appointment');
      expect(requestsFor('ScheduleNew')).toHaveLength(sent);
    }
  });

  test('whose answer was lost takes its time, if it is stored', () => {
    bookAnn();
    lastRequest('ScheduleNew').ontimeout?.();
    answerPage([appointment('Ann', '08:00-08:29')]);
    expect(texts('.schedule-label')).toEqual(['Ann']);
    expect(confirm('08:00', '08:29')).toMatch(/overlap/);
  });

  test('can be made when the statuses cannot be read', () => {
    lastRequest('ScheduleStatus').refuse();
    expect(texts('dialog .loading-failure')).toHaveLength(1);
    bookAnn();
    expect(requestsFor('ScheduleNew')).toHaveLength(1);
  });
});

test.each<[object, string]>([
  [{ schedule_status_id: 2, schedule_status_name: 'Seen' }, 'Seen'],
  [{}, 'Please Select'],
  [[], 'Please Select'],
])('the status %j of an appointment shows as "%s", and to change it only the statuses are read', (status, shown) => {
  answerPage([{ ...appointment('Ann', '08:00-08:09'), schedule_status: status }]);
  click('Ann');
  const before = requests.length;
  click('Change Status');
  expect(requests.slice(before).map(({ type }) => type)).toEqual(['ScheduleStatus']);
  const schedule_status_result = [{ schedule_status_id: 2, schedule_status_name: 'Seen' }];
  answer('ScheduleStatus', { schedule_status_result });
  expect(texts('dialog option:checked')).toEqual([shown]);
});
