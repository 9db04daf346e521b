/*
 * Checks the shape of both kinds of identifier, and that 200 drawn in a row are all different.
 */
import { expect, it } from 'vitest';
import { generateTenDigUuid, generateUuid } from './Uuid';

it.each([
  [generateUuid, /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/],
  [generateTenDigUuid, /^[\da-f]{10}$/],
])('%o keeps its shape and does not repeat itself', (generate, shape) => {
  const identifiers = Array.from({ length: 200 }, generate);
  expect(identifiers.filter((identifier) => !shape.test(identifier))).toEqual([]);
  expect(new Set(identifiers).size).toBe(200);
});
