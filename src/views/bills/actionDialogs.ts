/** The two dialogs of an action on a stored bill or a claim. `back` names the operation of Go Back; else it closes. */
import { button, goBackButton } from '../core/parts';

interface Confirmation {
  message: string;
  caption: string;
  tip: string;
  click: string;
  back?: string;
  kind?: 'primary' | 'danger';
}

const notice = (heading: string, message: string, controls: string) =>
  `<div class="notice"><h2>${heading}</h2><p>${message}</p><div class="controls">${controls}</div></div>`;

export function confirmation({ message, caption, back, ...control }: Confirmation): string {
  return notice('%stringz_validation_areyousure%', message, button(caption, control) + goBackButton(back));
}

export function success(heading: string, message: string, back?: string): string {
  return notice(heading, message, goBackButton(back));
}
