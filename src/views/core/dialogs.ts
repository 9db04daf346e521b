/** The dialogs that ask or tell one thing. `back` names the operation of Go Back; without it, Go Back closes. */
import { button, goBackButton, type Operation } from './parts';

interface Confirmation {
  message: string;
  caption: string;
  tip: string;
  click: Operation;
  back?: Operation;
  kind?: 'primary' | 'danger';
}

export function notice(heading: string, content: string, buttons: string[], id?: string, className = 'notice'): string {
  const controls = `<div class="controls">${buttons.join('')}</div>`;
  return `<div${id ? ` id="${id}"` : ''} class="${className}"><h2>${heading}</h2>${content}${controls}</div>`;
}

export function confirmation({ message, caption, back, ...control }: Confirmation): string {
  return notice('%stringz_validation_areyousure%', `<p>${message}</p>`, [button(caption, control), goBackButton(back)]);
}

/** How something has ended, well or badly. The first button has the focus, so none of them may destroy anything. */
export function result(heading: string, content: string, buttons: string[], id?: string): string {
  return notice(heading, content, buttons, id, 'notice outcome');
}

export function outcome(heading: string, message: string, back?: Operation): string {
  return result(heading, `<p>${message}</p>`, [goBackButton(back)]);
}

/** For the question about work that may have been resumed from a stored draft, which would go with it. */
export const draftWarning = '<p class="%show-draft-warning%">%stringz_cache_discardedtoo%</p>';

/** Asked before unfinished work is left. */
export const saveQuestion = (id: string, heading: string, content = '') =>
  notice(
    heading,
    content,
    [
      button('%stringz_billnew_saveforlater%', { click: '%function_save%', tip: '%stringz_btn_save%' }),
      button('%stringz_app_disgardandexit%', {
        click: '%function_disgard%',
        kind: 'danger',
        tip: '%stringz_btn_disgard%',
      }),
      goBackButton(),
    ],
    id,
  );
