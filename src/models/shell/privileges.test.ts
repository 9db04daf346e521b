/*
 * Runs isGranted over a table, each row giving a title, the held list, a name, an action and the
 * expected answer.
 */
import { expect, test } from 'vitest';
import { isGranted } from './privileges';

/**
 * The first entry is inactive, to pin that only name and action are compared; EdiLog is among
 * controllersToCheckView.
 */
const held = [
  { privilege_name: 'Claim', privilege_action: 'EDIT', privilege_active: false },
  { privilege_name: 'EdiLog', privilege_action: 'VIEW' },
];

test.each([
  ['an unguarded view with an empty list', [], 'Settings', 'VIEW', true],
  ['an unguarded view without a list', undefined, 'Settings', 'VIEW', false],
  ['a guarded view that is not held', held, 'Dashboard', 'VIEW', false],
  ['a guarded view that is held', held, 'EdiLog', 'VIEW', true],
  ['a held pair that is marked inactive', held, 'Claim', 'EDIT', true],
  ['another action of a held name', held, 'Claim', 'ADD', false],
  ['a held action of another name', held, 'Patient', 'EDIT', false],
  ['a held name in another case', held, 'claim', 'EDIT', false],
] as const)('%s', (_, privileges, name, action, granted) => {
  expect(isGranted(privileges, name, action)).toBe(granted);
});
