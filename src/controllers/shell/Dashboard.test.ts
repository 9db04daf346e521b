import { expect, test, vi } from 'vitest';
import { storeSession, texts } from '../../test/page';
import { controller } from '../../utils';

test.each([
  ['00:30', 'Good Evening'],
  ['01:00', 'Good Morning'],
  ['11:59', 'Good Morning'],
  ['12:00', 'Good Afternoon'],
  ['18:00', 'Good Evening'],
])('at %s the greeting is %s', (time, greeting) => {
  vi.useFakeTimers({ now: new Date(`2024-03-05T${time}`) });
  storeSession({ employer_practice: { practice_name: '<b>Smith & Co</b>' } });
  controller('App').init();
  expect(texts('#dashboard-welcome')).toEqual([`${greeting} <b>Smith & Co</b>`]);
});
