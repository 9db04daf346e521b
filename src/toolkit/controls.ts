/** Select menus and on/off switches: the browser's own controls, in a wrapper that the style sheets dress. */

/** With `notify`, the control's change handler runs as if the user had made the change. */
export interface Change {
  notify?: boolean;
}

function announce(control: HTMLElement, { notify }: Change): void {
  if (notify) control.dispatchEvent(new Event('change', { bubbles: true }));
}

/** A value that the select lacks shows its first option rather than a blank. */
export function setSelect(select: HTMLSelectElement, value: string | number | undefined, change: Change = {}): void {
  select.value = String(value ?? '');
  if (select.selectedIndex < 0) select.selectedIndex = 0;
  announce(select, change);
}

/** Shows a stored value. One that the select lacks joins it, so that a save keeps it, but for blanks at its ends. */
export function setSelectKeeping(select: HTMLSelectElement, stored = ''): void {
  const own = Object.assign(document.createElement('option'), { text: stored });
  const offered = [...select.options].find(({ value }) => value.toUpperCase() === own.value.toUpperCase());
  if (own.value && !offered) select.append(own);
  setSelect(select, (offered ?? own).value);
}

/** Locks a select against the user, or with `false` opens it to them again. */
export function lockSelect(select: HTMLSelectElement, locked = true): void {
  select.disabled = locked;
}

const TYPE_ON_MS = 1000;

/**
 * In a closed select, the browser takes a digit that is typed twice for "the next one", so that "00" would choose 01.
 * What begins with a digit therefore chooses by all that was typed, from the present option on. For a letter, the browser
 * searches.
 */
export function chooseByDigits(): void {
  let last = { select: document.body, typed: '', at: 0 };
  document.addEventListener('keydown', (event) => {
    const { target: select, key, timeStamp: at } = event;
    if (!(select instanceof HTMLSelectElement) || event.ctrlKey || event.altKey || event.metaKey) return;
    const isOn = last.select === select && at - last.at < TYPE_ON_MS;
    const typed = key.length === 1 ? (isOn ? last.typed : '') + key.toLowerCase() : '';
    last = { select, typed, at };
    if (!/^\d/.test(typed)) return;
    event.preventDefault();
    const options = [...select.options];
    const fromPresent = [...options.slice(select.selectedIndex), ...options];
    const found = fromPresent.find(({ text, disabled }) => text.toLowerCase().startsWith(typed) && !disabled);
    if (!found || found.selected) return;
    found.selected = true;
    select.dispatchEvent(new Event('input', { bubbles: true }));
    announce(select, { notify: true });
  });
}

/** The keys that choose another option of a closed select, one after the other. */
const STEPS = /^(Arrow.*|Page.*|Home|End|[^ ])$/;

/**
 * For a select that acts on a choice at once, and is then empty or gone. An option that a key only passes is no choice:
 * it becomes one with Enter, or once the user leaves the select.
 */
export function holdPassedOptions(select: HTMLSelectElement): void {
  let [isStepping, isHeld] = [false, false];
  const choose = () => {
    if (!isHeld) return;
    isStepping = isHeld = false;
    announce(select, { notify: true });
  };
  select.addEventListener('keydown', (event) => {
    isStepping = STEPS.test(event.key) && !event.altKey;
    if (event.key !== 'Enter' || !isHeld) return;
    event.preventDefault();
    choose();
  });
  select.addEventListener('keyup', () => {
    isStepping = false;
  });
  select.addEventListener('change', (event) => {
    isHeld = isStepping;
    if (isHeld) event.stopPropagation();
  });
  select.addEventListener('blur', () => {
    // It still has the focus if the user has only gone to another window.
    if (document.activeElement !== select) choose();
  });
}

const besideSelect = document.createElement('span');
besideSelect.tabIndex = -1;

/** Tab goes on from the select, but no key chooses in it. */
export function focusBeside(select: HTMLSelectElement): void {
  select.after(besideSelect);
  besideSelect.focus({ preventScroll: true });
}

/**
 * Whoever has chosen with the mouse may scroll on with Page Down: in a select that has the focus, that chooses another.
 * Before anything that answers a choice, and may draw the select anew.
 */
export function leaveChosenSelects(): void {
  let isMouse = false;
  for (const type of ['pointerdown', 'keydown'])
    document.addEventListener(type, () => (isMouse = type === 'pointerdown'), { capture: true });
  document.addEventListener('change', ({ target, isTrusted }) => {
    if (isMouse && isTrusted && target instanceof HTMLSelectElement) focusBeside(target);
  });
}

export function setSwitch(input: HTMLInputElement, on: boolean, change: Change = {}): void {
  input.checked = on;
  announce(input, change);
}

const suggestions = new WeakMap<HTMLInputElement, string>();

/** Fills an input with a text of the client's own, which whoever stands there or clicks there is about to replace. */
export function suggest(input: HTMLInputElement, text: string): void {
  input.value = text;
  suggestions.set(input, text);
  if (input === document.activeElement) input.select();
}

/** A quantity of 1, or an amount of 0. */
function isAtItsStart(input: HTMLInputElement): boolean {
  if (input.matches('[id$="_qty"]')) return Number(input.value) === 1;
  return input.matches('.cell-money input, #pay_total_total') && Number(input.value) === 0;
}

/** Any other number is rather changed: people put single digits right, or go on from 5 to 5.6. */
const isToReplace = (input: HTMLInputElement) =>
  isAtItsStart(input) || suggestions.get(input) === input.value || input.matches('.allocation input');

const isSelected = ({ value, selectionStart, selectionEnd }: HTMLInputElement) =>
  selectionStart === 0 && selectionEnd === value.length;

/** The click that enters an input selects what is to be replaced there, as Tab does: else 1 and a typed 2 make 21. */
export function selectOnEntry(): void {
  let before: Element | null = null;
  let pressed: EventTarget | null = null;
  const onPress = (event: MouseEvent) => {
    const { activeElement: input } = document;
    const isFirst = event.target !== pressed;
    before = input;
    pressed = event.target;
    // Whoever was led into the input clicks there all the same.
    if (!isFirst || input !== pressed || !(input instanceof HTMLInputElement)) return;
    if (isSelected(input) && isToReplace(input)) event.preventDefault();
  };
  document.addEventListener('mousedown', onPress, { capture: true });
  // Whoever comes back enters it anew.
  document.addEventListener('focusout', ({ target }) => {
    if (target === pressed) pressed = null;
    // Whoever has only gone to another window finds the caret where it was.
    if (!(target instanceof HTMLInputElement) || target === document.activeElement) return;
    // Chromium would keep its text selected until after the next click. Firefox may have selected text of the page by now.
    const selection = getSelection();
    if (selection?.anchorNode === target.parentNode) selection?.empty();
  });
  document.addEventListener('click', ({ target }) => {
    const { activeElement: input } = document;
    // Whoever releases the mouse beside the input clicks on what is around both.
    if (!(target instanceof Node && target.contains(input))) return;
    if (!(input instanceof HTMLInputElement) || input === before || !isToReplace(input)) return;
    if (input.selectionStart === input.selectionEnd) input.select();
  });
}

const FROM_INPUT = 'application/x-from-input';

/**
 * The browser would move what is selected into another input. Only the drop is refused: were there no drag, a figure that
 * is dragged over would lose its selection, and keep its old digits before what is typed next.
 */
export function refuseDropsFromInputs(): void {
  document.addEventListener('dragstart', ({ target, dataTransfer }) => {
    if (target instanceof HTMLInputElement) dataTransfer?.setData(FROM_INPUT, FROM_INPUT);
  });
  document.addEventListener('drop', (event) => {
    if (event.dataTransfer?.types.includes(FROM_INPUT)) event.preventDefault();
  });
}

/** Chats put such marks around a phone number, and other pages into addresses. */
const UNSEEN = /[\u00AD\u200B\u200E\u200F\u202A-\u202E\u2060-\u2069\uFEFF]/g;

/** Nobody would see the marks, but they would be stored and sent: no e-mail reaches an address that has one. */
export function pasteWithoutUnseen(): void {
  document.addEventListener('paste', (event) => {
    const { target: input, clipboardData } = event;
    if (!(input instanceof HTMLInputElement || input instanceof HTMLTextAreaElement)) return;
    const text = clipboardData?.getData('text') ?? '';
    const seen = text.replace(UNSEEN, '');
    if (seen === text || input.selectionStart === null) return;
    event.preventDefault();
    // Ends what was typed before: Undo takes back the pasted text alone.
    input.setSelectionRange(input.selectionStart, input.selectionEnd);
    document.execCommand('insertText', false, seen);
  });
}
