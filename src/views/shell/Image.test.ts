/*
 * Checks the icon strings by parsing them into elements, so the tests look at attributes and
 * structure and not at the exact text.
 */
import { expect, test } from 'vitest';
import { Image } from './Image';

/**
 * The fragment is never attached to the document, so the tests leave nothing behind. Markup
 * without an element gives null, hence the optional chaining below.
 */
const element = (markup: string) => document.createRange().createContextualFragment(markup).firstElementChild;

test('an icon of several words and its twin share an id and differ in their file', () => {
  const [plain, over] = [Image.iconDepAcceptPng, Image.iconDepAcceptPngOver].map(element);
  expect([plain?.id, over?.id]).toEqual(['icon-dep-accept-png', 'icon-dep-accept-png']);
  expect(plain?.getAttribute('src')).toBe('./bin/images/icon-dep-accept-png.png');
  expect(over?.getAttribute('src')).toBe('./bin/images/icon-dep-accept-png-over.png');
});

test('a line icon holds its drawing and takes the class and colour given', () => {
  // The colour token stands in the drawing twice, as stroke and as color, so a plain replace would
  // leave one behind.
  const icon = element(Image.personIcon.replaceAll('%class%', 'list-item-image').replaceAll('%svg_color%', '#ED4624'));
  expect(icon?.matches('.list-item-image')).toBe(true);
  expect(icon?.querySelector('svg[stroke="#ED4624"] > path')).toBeTruthy();
});
