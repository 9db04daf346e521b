/*
 * Plays moves into a fresh `Navigation` and checks the screen it answers and the history it keeps.
 */
import { expect, test } from 'vitest';
import { Navigation } from './navigation';

const EDITION = 'DashboardZephraOnline';
const HOME = undefined;

// In the fourth row the first step home leads to the edition's dashboard; the second, taken from
// there, forgets it and leads to the top one.
test.each([
  [[HOME], 'Dashboard'],
  [[HOME, 'Settings', HOME], 'Dashboard'],
  [[EDITION, 'Patient', HOME], EDITION],
  [[EDITION, 'Patient', HOME, HOME], 'Dashboard'],
  [[EDITION, 'DashboardReport', 'Account'], EDITION],
  [[EDITION, 'DashboardReport', 'ReportDaySummary'], 'ReportDaySummary'],
])('%j ends on %s', (moves, screen) => {
  const navigation = new Navigation();
  expect(moves.map((name) => navigation.moveTo(name)).at(-1)).toBe(screen);
});

test('the last nine names are kept', () => {
  const navigation = new Navigation();
  for (const name of 'ABCDEFGHIJ') navigation.moveTo(name);
  expect(navigation.cache).toMatchObject({
    navigation: [...'BCDEFGHIJ'],
    pastController: 'H',
    previousController: 'I',
    currentController: 'J',
  });
});
