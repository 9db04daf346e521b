/** Select menus and on/off switches: the browser's own controls, in a wrapper that the style sheets dress. */

/** With `notify`, the control's change handler runs as if the user had made the change. */
export interface Change {
  notify?: boolean;
}

function wrap(control: HTMLElement, className: string): HTMLElement | undefined {
  if (control.parentElement?.classList.contains(className)) return undefined;
  const wrapper = document.createElement('span');
  wrapper.className = className;
  control.replaceWith(wrapper);
  wrapper.append(control);
  return wrapper;
}

function announce(control: HTMLElement, { notify }: Change): void {
  if (notify) control.dispatchEvent(new Event('change', { bubbles: true }));
}

export function enhanceSelect(select: HTMLSelectElement): void {
  wrap(select, 'select');
}

/** After its options changed: a select whose choice is gone shows its first option rather than a blank. */
function refreshSelect(select: HTMLSelectElement, change: Change = {}): void {
  enhanceSelect(select);
  if (select.selectedIndex < 0) select.selectedIndex = 0;
  announce(select, change);
}

export function setSelect(select: HTMLSelectElement, value: string | number | undefined, change: Change = {}): void {
  select.value = String(value ?? '');
  refreshSelect(select, change);
}

/** Shows a stored value. One that the select lacks joins it, so that a save keeps it. */
export function setSelectKeeping(select: HTMLSelectElement, stored: string | undefined): void {
  const offered = [...select.options].find(({ value }) => value.toUpperCase() === stored?.toUpperCase());
  if (stored && !offered) select.append(Object.assign(document.createElement('option'), { text: stored }));
  setSelect(select, offered?.value ?? stored);
}

/** Locks a select against the user, or with `false` opens it to them again. */
export function lockSelect(select: HTMLSelectElement, locked = true): void {
  select.disabled = locked;
}

/** A checkbox with `role="switch"`; `data-on` and `data-off` give the texts of its two sides. */
export function enhanceSwitch(input: HTMLInputElement): void {
  const wrapper = wrap(input, 'switch');
  if (!wrapper) return;
  const track = document.createElement('span');
  track.className = 'switch-track';
  track.setAttribute('aria-hidden', 'true');
  track.dataset.on = input.dataset.on ?? 'On';
  track.dataset.off = input.dataset.off ?? 'Off';
  wrapper.append(track);
}

export function setSwitch(input: HTMLInputElement, on: boolean, change: Change = {}): void {
  input.checked = on;
  announce(input, change);
}
