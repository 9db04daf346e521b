/*
 * Checks that the values come back as a dense list, without the deleted index 0, and are the same
 * objects by identity.
 */
import { expect, it } from 'vitest';
import { handleUpsetCache } from './Cache';

it('lists the values, shared, without the gaps that deleting left', () => {
  const row = { id: 1 };
  const rows = [{ id: 0 }, row];
  delete rows[0];
  expect(handleUpsetCache(rows)).toEqual([row]);
  expect(handleUpsetCache({ a: row })[0]).toBe(row);
  expect(handleUpsetCache(undefined)).toEqual([]);
});
