import { expect, test, vi } from 'vitest';
import { texts } from '../../test/page';
import { controller } from '../../utils';

test('a second alert replaces the first, and stays for its own four seconds', () => {
  vi.useFakeTimers();
  controller('Alert').setViewAlert('first');
  vi.advanceTimersByTime(3900);
  controller('Alert').setViewAlert('second');
  vi.advanceTimersByTime(3999);
  expect(texts('#alert-content')).toEqual(['second']);
  vi.advanceTimersByTime(1);
  expect(texts('#alert-content')).toEqual([]);
});
