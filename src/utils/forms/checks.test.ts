/*
 * Runs the form checks on tables of inputs with known answers. The checks in the first table are
 * true when a named field is at fault, so good values expect false and bad ones true. Tests that
 * depend on the local day run in two time zones, and the stubbed zone and clock are undone after
 * each test.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import * as all from './checks';

const checks = { ...all };

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

// '0abc' passes as a number because its leading digits read as 0, while '12a' reads as 12 and is
// refused for its letter. So '0l42857' fails as a practice number only in the second letter test.
// '000229' is a day in the leap year 2000, but '010229' would need a 29 February 2001.
describe.each([
  ['isAnythingEmpty', ['0', 'Default', 5, true], [undefined, null, false, 0, '', '  ']],
  ['isAnythingMoreThanTwoDecimals', ['1', '1.23', '1.2.345'], ['1.234', '1.23a', 1.234]],
  ['isAnythingNotNumber', ['0.5', '007', '0abc', '1,000', '+5', ' -3', '12 34'], ['.5', 'abc', '12a', '1e5', '']],
  ['isAnythingNotPracticeNumber', ['0123456'], ['123456', '12345678', '123456a', '0l42857']],
  ['isAnythingNotPhoneNumber', ['012345678', '+27 82 555 0100'], ['12345678', '082555010x', undefined]],
  ['isAnythingNotDate', ['2015-03-09', '2015/03/09'], ['2015-3-9', '20150309', '2023-02-30', '2015-03-09x']],
  [
    'isAnythingNotEmail',
    ["o'neil.a+b@mail.example.com", '"a b"@example.org', 'a@[192.0.2.1]', 'A@EXAMPLE.COM'],
    ['a@example', 'a..b@example.com', 'a b@example.com', '@example.com', 'a@example.c', 'a@example.com,b@example.com'],
  ],
  [
    'isAnythingNotRsaId',
    ['8005120000000', '05123100000', '000229ABCDEFG', '850312ABCDEF'],
    ['8013120000000', '850230ABCDEFG', '010229ABCDEFG', '85031ABCDEFGH', '8005120000', '80051200000000'],
  ],
] as const)('%s', (name, good, bad) => {
  // The first field holds a good value, so a true result can only come from the second: a check
  // that stopped at the first name would miss each bad value.
  const check = (value: unknown) => checks[name]({ first: good[0], value }, ['first', 'value']);
  it.each([...good])('passes %j', (value) => expect(check(value)).toBe(false));
  it.each([...bad])('fails %j', (value) => expect(check(value)).toBe(true));
});

it('tells a blank group of inputs from one that was begun', () => {
  const record = { a: ' ', b: undefined, c: 'x' };
  expect([checks.isAllEmpty(record, ['a', 'b']), checks.isAnythingThere(record, ['a', 'b'])]).toEqual([true, false]);
  expect([checks.isAllEmpty(record, ['a', 'c']), checks.isAnythingThere(record, ['a', 'c'])]).toEqual([false, true]);
});

it.each([
  ['isInvalidPassword', ['abc12', 'abcdef', 'ABC123'], ['abc123']],
  ['isValidTime', ['09:30'], ['9:30', '09.30', '0a:30', '09:300']],
  ['isValidNumber', ['', '1.5'], ['1E5']],
] as const)('%s is true for %j and false for %j', (name, yes, no) => {
  // Filtering keeps the order, so the result equals the first list only if each of its texts is
  // accepted and each of the others refused.
  expect([...yes, ...no].filter((text) => checks[name](text))).toEqual(yes);
});

describe.each(['Africa/Johannesburg', 'America/Los_Angeles'])('in %s', (zone) => {
  it.each(['2024-03-05T00:30', '2024-03-05T23:30'])('at %s, today has begun and tomorrow has not', (now) => {
    // The zone must be set before `now` is read, since a time without an offset is local. 00:30 in
    // Johannesburg is still 22:30 UTC on the 4th, and 23:30 in Los Angeles is already 07:30 UTC on
    // the 6th, so comparing with UTC days would fail here.
    vi.stubEnv('TZ', zone);
    vi.setSystemTime(new Date(now));
    const refused = ['2024-03-04', '2024-03-05', '2024-03-06', 'never'].filter((date) =>
      checks.isAnythingNotPreviousDate({ date }, ['date']),
    );
    expect(refused).toEqual(['2024-03-06', 'never']);
  });

  // Both end days count: 1 to 31 January is 31 days and passes, 1 February makes 32 and is over a
  // month. All of 2024 is 366 days, the most a year allows. A reversed span is measured by its
  // absolute length.
  it.each([
    // start, end → reversed, over a month, over a year
    ['2024-01-01', '2024-01-01', false, false, false],
    ['2024-01-01', '2024-01-31', false, false, false],
    ['2024-01-01', '2024-02-01', false, true, false],
    ['2024-01-01', '2024-12-31', false, true, false],
    ['2023-01-01', '2024-01-02', false, true, true],
    ['2024-01-02', '2024-01-01', true, false, false],
    ['2024-06-01', '2024-01-01', true, true, false],
  ])('measures the days from %s to %s', (start, end, ...expected) => {
    vi.stubEnv('TZ', zone);
    expect([
      checks.isDateEndBeforeStart(start, end),
      checks.isDateSpanLongerThanMonth(start, end, true),
      checks.isDateSpanLongerThanYear(start, end, true),
    ]).toEqual(expected);
  });
});

describe('a span from 10:00 to 11:00', () => {
  const item = (schedule_start_time: string, schedule_end_time: string) => ({
    schedule_schedule: { schedule_start_time, schedule_end_time },
  });

  it.each([
    ['11:00', '12:00', true],
    ['9:00', '10:00', true],
    ['10:15', '10:45', true],
    ['08:00', '17:00', true],
    ['11:01', '12:00', false],
    ['08:00', '09:59', false],
    ['noon', '10:30', false],
  ])('against %s to %s overlaps: %s', (start, end, overlaps) => {
    expect(checks.isTimespanOverlap('10:00', '11:00', [item(start, end)])).toBe(overlaps);
  });

  it('finds the last item that it overlaps', () => {
    const items = [item('10:00', '10:30'), item('10:30', '11:00'), item('12:00', '13:00')];
    // The second item only touches the end at 11:00, yet it wins over the first because the search
    // runs from the back.
    expect(checks.isTimespanOverlap('10:00', '11:00', items, true)).toBe(items[1]);
    expect(checks.isTimespanOverlap('10:00', '11:00', undefined, true)).toBe(false);
  });
});
