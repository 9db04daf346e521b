import { expect, test, vi } from 'vitest';
import { consoleLines, host, texts } from '../test/page';
import { latest, orReport, underOverlay, whileLoading } from './answers';

test('only the newest request for an element is answered, in whichever order the answers come', () => {
  const el = host();
  const cb = vi.fn();
  const [older, newer] = [whileLoading(el, cb), whileLoading(el, cb)];
  older(null, 'older');
  expect(texts('#loading', el)).toHaveLength(1);
  newer(null, 'newer');
  older(null, 'older');
  expect(cb.mock.calls).toEqual([[null, 'newer']]);
  expect(texts('#loading', el)).toEqual([]);
});

test('an answer for an element that has left the page draws nowhere, but its overlay closes', () => {
  const el = host();
  const cb = vi.fn();
  const answer = underOverlay(latest(el, cb));
  el.remove();
  answer(null, 'late');
  expect(cb).not.toHaveBeenCalled();
  expect(document.querySelector('dialog')).toBeNull();
});

test('a failure is shown and never taken for an answer', () => {
  const [onAnswer, onFailure] = [vi.fn(), vi.fn()];
  orReport(onAnswer, onFailure)('broken', null);
  expect([consoleLines(), onAnswer.mock.calls, onFailure.mock.calls]).toEqual([['broken'], [], [['broken']]]);
});
