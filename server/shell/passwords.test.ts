/*
 * Checks that hashPassword and matchesPassword agree at the default cost, and that case counts.
 */
import { expect, test } from 'vitest';
import { hashPassword, matchesPassword } from './passwords';

test('a hash at full cost matches its own password alone', () => {
  const stored = hashPassword('sésame 1');
  expect(matchesPassword('sésame 1', stored)).toBe(true);
  expect(matchesPassword('Sésame 1', stored)).toBe(false);
});
