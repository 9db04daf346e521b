/*
 * Exercises the date texts, the date arithmetic and the date picker. The calculations run in a
 * zone ahead of UTC and again in one behind it, so that mixing up local and UTC digits can show on
 * either side of midnight. The picker cases draw inputs into the document, press days in the
 * calendar, and read back the text, the popup and the `change` events that bubble to the body.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import * as datetime from './Datetime';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

describe.each([
  { zone: 'Africa/Johannesburg', at2330Utc: '2024-03-06 01:30', short: '06/03/24' },
  { zone: 'America/Los_Angeles', at2330Utc: '2024-03-05 15:30', short: '05/03/24' },
])('in $zone', ({ zone, at2330Utc, short }) => {
  beforeEach(() => {
    vi.stubEnv('TZ', zone);
  });

  // '14:07:09.123Z' keeps its digits because the text is cut at the dot, zone included;
  // '23:30:00Z' has no dot, so its zone counts and the time is shifted.
  it.each([
    ['2024-03-05T14:07:09.123Z', '2024-03-05 14:07'],
    ['2024-03-05T14:07', '2024-03-05 14:07'],
    ['2024-03-05 23:59:59', '2024-03-05 23:59'],
    ['2024-03-05', '2024-03-05 00:00'],
    ['2024/03/05', '2024-03-05 00:00'],
    ['2024-03', '2024-03-01 00:00'],
    ['2024-02-29', '2024-02-29 00:00'],
    ['2024-03-05T23:30:00Z', at2330Utc],
    ['2024-03-06T01:30:00+02:00', at2330Utc],
    [Date.UTC(2024, 2, 5, 23, 30), at2330Utc],
    [new Date(Date.UTC(2024, 2, 5, 23, 30)), at2330Utc],
  ])('shows %s as %s', (value, shown) => {
    expect(datetime.setFriendly(value, true)).toBe(shown);
    expect(datetime.setFriendly(value)).toBe(shown.slice(0, 10));
  });

  // Without its '.040Z' the text is local time and stays on the 5th; '.123Z' keeps its zone, and
  // 23:30 UTC is 01:30 on the 6th in Johannesburg.
  it.each([
    ['2024-03-05', '05/03/24'],
    ['2024-03-05T23:30:00.040Z', '05/03/24'],
    ['2024-03-05T23:30:00.123Z', short],
  ])('shortens %s to %s', (value, shown) => {
    expect(datetime.setFriendlyslashy(value)).toBe(shown);
  });

  // '1980-05-12' sliced as YYYYMMDD gives '1980--0-5-', which is unreadable, so the dashed reading
  // takes over.
  it.each(['19800512', '1980-05-12', '1980-05-12T00:00:00.000Z'])('reads the date of birth %s', (text) => {
    expect(datetime.setFriendlyDob(text)).toBe('1980-05-12');
  });

  // In Los Angeles 23:30 is already 1 March in UTC, and in Johannesburg 00:30 is still 28
  // February, so only local digits give the 29th.
  it.each(['2024-02-29T00:30', '2024-02-29T23:30'])('knows the day and its month at %s', (now) => {
    vi.setSystemTime(new Date(now));
    expect([datetime.today(), datetime.startOfMonth()]).toEqual(['2024-02-29', '2024-02-01']);
  });

  // A birthday on 29 February falls on 1 March in 2023, since `new Date(2023, 1, 29)` rolls over:
  // still 2 on the 28th, 3 the day after.
  it.each([
    ['2008-06-15', '2024-06-14T23:59', 15],
    ['2008-06-15', '2024-06-15T00:01', 16],
    ['2008-06-15T00:00:00.000Z', '2024-06-14T23:59', 15],
    ['2000-03-01', '2003-03-01T09:00', 3],
    ['2020-02-29', '2023-02-28T09:00', 2],
    ['2020-02-29', '2023-03-01T09:00', 3],
    ['1935-12-31', '2024-01-01T09:00', 88],
  ])('someone born %s is at %s aged %i', (born, now, age) => {
    vi.setSystemTime(new Date(now));
    expect(datetime.calculateAge(born)).toBe(age);
  });

  // Sunday 10 March has `getDay()` 0, so (0 + 6) % 7 goes 6 days back, to the 4th.
  it.each([
    ['2024-03-10T09:30', '2024-03-04 09:30', '2024-03-10 09:30'],
    ['2024-03-04', '2024-03-04 00:00', '2024-03-10 00:00'],
    ['2025-01-01', '2024-12-30 00:00', '2025-01-05 00:00'],
  ])('the week of %s runs from %s to %s', (date, monday, sunday) => {
    const { start, end } = datetime.getWeekContext(date);
    expect([datetime.setFriendly(start, true), datetime.setFriendly(end, true)]).toEqual([monday, sunday]);
  });

  // February 2015 starts on a Sunday: (0 + 28) / 7 is 4 rows. March 2024 starts on a Friday: (5 +
  // 31) / 7 rounds up to 6.
  it.each([
    ['2015-02-01', 'february', 4],
    ['2024-03-01', 'march', 6],
    ['2024-08-31', 'august', 5],
  ])('%s lies in %s, a month of %i rows', (date, month, rows) => {
    expect(datetime.getMonthString(date)).toBe(`%stringz_app_${month}%`);
    expect(datetime.numberOfCalendarWeekLines(date)).toBe(rows);
  });
});

// '2023-02-30' exceeds the month's length, '2023-13-01' and '2023-01-00' fail only in `Date`
// itself, and '0026-12-20' fails the pattern, whose first digit is 1 to 9.
it.each([undefined, null, '', 'soon', '2023-02-30', '2023-13-01', '2023-01-00', '05/03/2024', '0026-12-20'])(
  '%s is no date and shows as nothing',
  (value) => {
    const { setFriendly, setFriendlyslashy, setFriendlyDob, setFriendlyMcDob, getMonthString } = datetime;
    for (const show of [setFriendly, setFriendlyslashy, setFriendlyDob, setFriendlyMcDob, getMonthString]) {
      expect(show(value)).toBe('');
    }
    expect(datetime.calculateAge(value)).toBeUndefined();
  },
);

describe('the date picker', () => {
  const onChange = vi.fn();
  const popup = () => document.querySelector('.date-picker-popup');

  function drawInput(value: string): HTMLInputElement {
    const input = Object.assign(document.createElement('input'), { className: 'date-picker', value });
    document.body.append(input);
    return input;
  }

  async function press(selector: string): Promise<void> {
    document.querySelector<HTMLElement>(selector)?.click();
    await new Promise((resolve) => setTimeout(resolve));
  }

  const pick = (day: number) => press(`.-day-:not(.-other-month-)[data-date="${day}"]`);

  beforeEach(() => {
    onChange.mockClear();
    document.body.replaceChildren();
    // The same function is added to the same body each time, which the DOM registers once, so a
    // choice is not counted double.
    document.body.addEventListener('change', onChange);
  });

  it('opens at the date of its input and reports a choice once, however often it was attached', async () => {
    const input = drawInput('1980-05-12T00:00:00.000Z');
    datetime.initDatetime();
    datetime.initDatetime();
    expect(input.value).toBe('1980-05-12');
    input.focus();
    await pick(20);
    expect(input.value).toBe('1980-05-20');
    expect(onChange).toHaveBeenCalledOnce();
    expect(popup()).toBeNull();
    expect(document.activeElement).toBe(input);
  });

  it('follows a typed date and leaves the text alone', async () => {
    const input = drawInput('2024-03-05');
    datetime.initDatetime();
    input.focus();
    input.value = '1999/12/31';
    input.dispatchEvent(new Event('input'));
    await new Promise((resolve) => setTimeout(resolve));
    expect(popup()?.textContent).toContain('December 1999');
    expect(input.value).toBe('1999/12/31');
    expect(onChange).not.toHaveBeenCalled();
  });

  it('keeps the date when its own day is picked, and empties the input on Clear', async () => {
    const input = drawInput('2024-03-05');
    datetime.initDatetime();
    input.focus();
    await pick(5);
    expect([input.value, popup()]).toEqual(['2024-03-05', null]);
    input.click();
    await press('.air-datepicker-button:last-child');
    expect(input.value).toBe('');
  });

  it('can stay open, also after it was attached again, and each press is the day', async () => {
    const input = drawInput('2024-03-05,2024-03-06');
    datetime.initDatetime(null, { staysOpen: true });
    datetime.initDatetime();
    input.focus();
    // The 4 comes twice because a second press on the chosen day must choose it again, not clear
    // it.
    for (const day of [3, 4, 4, 5]) {
      await pick(day);
      expect(input.value).toBe(`2024-03-0${day}`);
    }
    expect(popup()).not.toBeNull();
  });

  it('writes a start value into its target only', () => {
    const [other, target] = [drawInput('2024-03-05'), drawInput('')];
    datetime.initDatetime('1995-01-12', null, target);
    expect([other.value, target.value]).toEqual(['2024-03-05', '1995-01-12']);
  });

  it('stands inline and answers its callback in place of a change', async () => {
    const onSelect = vi.fn();
    const host = document.body.appendChild(document.createElement('div'));
    datetime.initDatetime('2024-01-05', { inline: true }, host, onSelect);
    // The second call takes the place of the first on this host: one calendar remains, and the 7
    // is then picked in March, not January.
    datetime.initDatetime('2024-03-05', { inline: true, classes: 'width-100-p' }, host, onSelect);
    expect(host.querySelectorAll('.air-datepicker')).toHaveLength(1);
    await pick(7);
    expect(onSelect.mock.calls).toEqual([[null, '2024-03-07']]);
    expect(onChange).not.toHaveBeenCalled();
  });

  it.each([
    ['Escape', 'and the dialog stays', false],
    ['Enter', 'and goes on to the form', true],
  ])('%s closes the calendar, %s', (key, _, goesOn) => {
    const input = drawInput('');
    const onKey = vi.fn();
    document.body.addEventListener('keydown', onKey);
    datetime.initDatetime();
    input.focus();
    const press = () => input.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true }));
    // The array is filled from left to right, so the key is sent before the popup and the calls
    // are read. `dispatchEvent` returns false for a cancelled key: Escape gives [false, null, 0],
    // then [true, 1] once the calendar is closed.
    expect([press(), popup(), onKey.mock.calls.length]).toEqual([goesOn, null, Number(goesOn)]);
    expect([press(), onKey.mock.calls.length]).toEqual([true, Number(goesOn) + 1]);
  });

  it('goes when its input leaves the page', async () => {
    const input = drawInput('');
    datetime.initDatetime();
    input.focus();
    expect(popup()).not.toBeNull();
    input.remove();
    // One microtask turn is all it gets, so the popup must go without waiting for a timer.
    await Promise.resolve();
    expect(document.body.children).toHaveLength(0);
  });
});

// '2024-02-30' is unreadable and '2024-03' has no day, so both keep their wording.
it.each([
  ['2024/03/05', '2024-03-05'],
  [' 2024\\3\\5 ', '2024-03-05'],
  ['2024-02-30', '2024-02-30'],
  ['2024-03', '2024-03'],
])('the typed date %j is kept as %s', (typed, kept) => expect(datetime.typedDate(typed)).toBe(kept));
