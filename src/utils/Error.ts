/** The error console: every failure is shown here, newest first, and most are reported to the server. */
import { hide, show } from '../toolkit';
import { Error as templates } from '../views/core/Error';
import { setFriendly } from './Datetime';
import { noteOpenForms } from './forms/keptForms';
import { controller } from './registry';
import { DUPLICATE_REQUEST, Store } from './Store';
import { bindStringsToUi, get as storedText } from './Stringz';
import { bound } from './Viewmodel';

const IGNORED_BEGINNINGS = [
  'Error: cannot call methods on selectmenu',
  'TypeError: Error is not a constructor',
  'error - server : timeout - network relat',
  // No failure: a late notice comes with the next frame. A scroll bar that comes or goes is enough to cause one.
  'ResizeObserver loop',
];

/** Failures that the server cannot be told of, or knows of already. */
const UNREPORTED = [
  'error - server error',
  'error - server : error - error',
  'error - server : error - network related',
  DUPLICATE_REQUEST,
];

/** The server's own words, unless it sent a whole page or a status without any. */
const SERVER_SENTENCE = /^error - server : ([A-Z][^<\n]{0,200}[.!]) - error$/;
const TECHNICAL = /^(error - | - |\w*Error: )/;

/** The sentence that a person can act on. A text that is such a sentence itself needs none. */
function adviceFor(text: string): string | undefined {
  if (text === DUPLICATE_REQUEST) return undefined;
  if (Store.endOf(text) === 'unknown') return storedText('%stringz_write_unknown%');
  if (text.endsWith('- network related')) return storedText('%stringz_console_unreachable%');
  if (!TECHNICAL.test(text)) return undefined;
  return SERVER_SENTENCE.exec(text)?.[1] ?? storedText('%stringz_console_failed%');
}

function messageFor(text: string): string {
  if (text !== DUPLICATE_REQUEST) return bindStringsToUi(text);
  if (Store.endOf(text) === 'unknown') return storedText('%stringz_write_heldback%') ?? text;
  return bindStringsToUi('%stringz_app_duplicateserverrequest%');
}

function showLine(time: string, message: string, advice?: string): void {
  const split = message.indexOf('(');
  const line = bound(templates.line, {
    tmp_advice: advice,
    tmp_time: time,
    tmp_headline: split < 0 ? message : message.slice(0, split),
    tmp_detail: split < 0 ? '' : ` - ${message.slice(split)}`,
  });
  document.getElementById('debug-error')?.insertAdjacentHTML('afterbegin', line);
  show(document.getElementById('debug'));
}

/** Tells whether there was anything to show. `patient` is named on the page only, never to the server. */
function tell(text: string, patient?: string): boolean {
  console.warn(text.slice(0, 40));
  if (IGNORED_BEGINNINGS.some((beginning) => text.startsWith(beginning))) return false;

  const time = setFriendly(new Date(), true);
  const message = messageFor(text);
  const advice = adviceFor(text);
  showLine(time, message, patient ? `${patient}: ${advice ?? message}` : advice);
  // A report that fails is dropped: reporting that would never end.
  if (!UNREPORTED.includes(text)) {
    controller('Error').setError(Store.Error({ error_error: `${time} - ${message}` }), () => {});
  }
  return true;
}

/** Shows a failure and closes every dialog. A read that timed out is ignored, so close your own overlay first. */
export function setViewError(text: string): void {
  if (!tell(text)) return;
  const keepClosedForms = noteOpenForms();
  controller('Lightbox').removeViewFullscreen();
  keepClosedForms();
}

/** Shows a failure of earlier work, and whose it was. What is open belongs to other work, and stays. */
export function setViewEarlierError(text: string, patient?: string): void {
  tell(text, patient);
}

export function _removeDebudUi(): void {
  document.getElementById('debug-error')?.replaceChildren();
  hide(document.getElementById('debug'));
}
