/** What unit tests of screens do to the page, and read from it. */
import type { SessionEmployer } from '../controllers/shell/Session';
import { controllersToCheckView, type PrivilegeAction } from '../models/shell/privileges';
import { find, findAll } from '../toolkit';

/** Stores a session whose user may view the given guarded screens: by default, all. */
export function storeSession(employer: SessionEmployer = {}, mayView = controllersToCheckView): void {
  const user_privilege = mayView.map((privilege_name) => ({ privilege_name, privilege_action: 'VIEW' }));
  const employee_employer = { employer_id: 1, employer_practice: { practice_name: 'Test Practice' }, ...employer };
  const session = { session_user: { user_id: 7, user_privilege }, session_employee: { employee_employer } };
  sessionStorage.setItem('Session', JSON.stringify(session));
}

/** Gives the stored session's user one more privilege. */
export function grant(privilege_name: string, privilege_action: PrivilegeAction): void {
  const session = JSON.parse(sessionStorage.getItem('Session') ?? '');
  session.session_user.user_privilege.push({ privilege_name, privilege_action });
  sessionStorage.setItem('Session', JSON.stringify(session));
}

/** A new element in the page, for a widget to draw into. */
export function host(): HTMLElement {
  return find(document, '#app').appendChild(document.createElement('div'));
}

/** The texts of the matching elements that are not hidden, with white space tidied. */
export function texts(selector: string, root: ParentNode = document): string[] {
  return findAll(root, selector)
    .filter((el) => !el.closest('.display-none'))
    .map((el) => (el.textContent ?? '').replace(/\s+/g, ' ').trim());
}

/** Clicks the last visible control whose text contains the given one. */
export function click(text: string, root: ParentNode = document): void {
  const control = findAll(root, 'button, [data-click]').findLast(
    (el) => el.textContent?.includes(text) && !el.closest('.display-none'),
  );
  if (!control) throw new Error(`No control reads "${text}"`);
  control.click();
}

/** Gives inputs and selects, named by their ids, values as a user would. */
export function enter(values: Record<string, string>, root: ParentNode = document): void {
  for (const [id, value] of Object.entries(values)) {
    const input = find<HTMLInputElement>(root, `[id="${id}"]`);
    input.value = value;
    for (const kind of ['input', 'change']) input.dispatchEvent(new Event(kind, { bubbles: true }));
  }
}

/** The messages on the error console, newest first, without their times. */
export function consoleLines(): string[] {
  return texts('#debug-error > *').map((line) => line.replace(/^.*? - /, ''));
}
