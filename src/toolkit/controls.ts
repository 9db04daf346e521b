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
