/** Elements that the browser already focuses and operates from the keyboard. */
export const NATIVE_CONTROLS = 'a[href], button, input, select, textarea, label, summary';

const CLICKABLE = '[data-click]:not([data-click=""], [tabindex])';

/** Makes whatever answers a click reachable by keyboard. Safe to repeat. */
export function enhance(root: ParentNode): void {
  for (const el of root.querySelectorAll<HTMLElement>(CLICKABLE)) {
    if (el.matches(NATIVE_CONTROLS)) continue;
    el.tabIndex = 0;
    if (!el.matches('li, [role]')) el.setAttribute('role', 'button');
  }
}

/** Markup as enhanced elements that are not in the page yet. */
export function parse(markup: string): DocumentFragment {
  const template = document.createElement('template');
  template.innerHTML = markup;
  enhance(template.content);
  return template.content;
}
