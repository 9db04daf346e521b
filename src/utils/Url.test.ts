/*
 * Checks that a file's link joins the base, if any, to the path without its public folder.
 */
import { expect, it } from 'vitest';
import { sortLink } from './Url';

it.each([
  ['https://example.com/', './public/edi/1.txt', 'https://example.com/edi/1.txt'],
  ['', './public/edi/1.txt', 'edi/1.txt'],
  [undefined, 'edi/1.txt', 'edi/1.txt'],
])('links %j and %j', (base, path, link) => {
  expect(sortLink(base, path)).toBe(link);
});
