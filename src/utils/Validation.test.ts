/*
 * Opens the two lightboxes in the real document, presses their buttons by label and checks what is
 * shown, called and left open.
 */
import { expect, it, vi } from 'vitest';
import { find, findAll } from '../toolkit';
import { controller } from './registry';
import { setUiFailedLightbox, setUiSureLightbox } from './Validation';

const textOf = (selector: string) => find(document, `#validation ${selector}`).textContent;
const isOpen = () => document.querySelector('#validation') !== null;

function press(label: string): void {
  findAll(document, '#validation-controls button')
    .find((button) => button.textContent === label)
    ?.click();
}

// `$&` would insert the match if the text served as a replacement pattern, and the tag must appear
// as text.
it.each([
  ['%stringz_validation_inputsrequired%', 'All Inputs Are Required.'],
  ['<img src=x> costs $& more', '<img src=x> costs $& more'],
])('shows the problem %s until Go Back', (text, shown) => {
  setUiFailedLightbox(text);
  expect([textOf('h2'), textOf('p')]).toEqual(['There Is A Problem.', shown]);
  press('Go Back');
  expect(isOpen()).toBe(false);
});

it.each([
  // button, negative action → calls of the action, calls of the negative one, still open
  ['Proceed', undefined, 1, 0, true],
  ['Go Back', undefined, 0, 0, false],
  ['Proceed', 'Alert.removeViewAlert', 1, 0, true],
  ['Go Back', 'Alert.removeViewAlert', 0, 1, true],
] as const)('answers %s in a confirmation whose negative action is %s', (label, negative, ...expected) => {
  // Spying again on the same method can return the earlier spy, so its calls are cleared for each
  // case.
  const yes = vi.spyOn(controller('Modifier'), 'handleApplyModifier').mockReturnValue({}).mockClear();
  const no = vi.spyOn(controller('Alert'), 'removeViewAlert').mockReturnValue().mockClear();
  setUiSureLightbox('Really?', 'Modifier.handleApplyModifier', negative);
  press(label);
  // Only Go Back without an action of its own closes the box; otherwise that is left to the
  // action, here a mock.
  expect([yes.mock.calls.length, no.mock.calls.length, isOpen()]).toEqual(expected);
});
