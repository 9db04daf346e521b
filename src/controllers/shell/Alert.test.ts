import { expect, test, vi } from 'vitest';
import { texts } from '../../test/page';
import { controller } from '../../utils';

test("a second alert replaces the first, and goes when the first one's time is up", () => {
  vi.useFakeTimers();
  controller('Alert').setViewAlert('first');
  vi.advanceTimersByTime(1000);
  controller('Alert').setViewAlert('second');
  vi.advanceTimersByTime(2999);
  expect(texts('#alert-content')).toEqual(['second']);
  vi.advanceTimersByTime(1);
  expect(texts('#alert-content')).toEqual([]);
});
