/** The wire between the record store and the REST server. */
import { isStructure } from '../models/revive';
import { wording } from './Stringz';
import { boundedLog, readEntry } from './tabStorage';
import { generateUuid } from './Uuid';

export const ajaxGet = { method: 'GET', timeout: 15_000 } as const;
export const ajaxPost = { method: 'POST', timeout: 0 } as const;

export interface Request {
  settings: typeof ajaxGet | typeof ajaxPost;
  address: string;
  body?: string;
}

/** `refused`: the server answered with an error status, so it has not acted on the request. */
export type Outcome = { value: unknown } | { error: string; refused?: boolean };

const MAX_RESENDS = 3;
/** A gateway's ways of saying that the server's answer never came. They are no refusal: the write may have been made. */
const GATEWAY_FAILURES = [502, 503, 504];
const keyLog = boundedLog<string>('Ajax', 'ajax_entrys', 50);
let cacheBreaker = Date.now();

export function encodeQuery(fields: object): string {
  const textOf = (value: unknown): string => {
    if (Array.isArray(value)) return value.map(textOf).join(',');
    return isStructure(value) ? JSON.stringify(value) : String(value);
  };
  const pairs = Object.entries(fields).map(([name, value]) => [name, textOf(value)]);
  return new URLSearchParams(pairs).toString().replaceAll('+', '%20');
}

/** Form encoding with bracketed names: `a[b]` for a member, `a[0][b]` inside a list, `a[]` for a plain element. */
export function encodeForm(fields: object): string {
  const form = new URLSearchParams();
  const add = (name: string, value: unknown): void => {
    if (!isStructure(value)) return form.append(name, String(value ?? ''));
    for (const [key, member] of Object.entries(value)) {
      add(`${name}[${Array.isArray(value) && !isStructure(member) ? '' : key}]`, member);
    }
  };
  for (const [name, value] of Object.entries(fields)) add(name, value);
  return form.toString();
}

const LOGGED_OUT = '%stringz_login_loggedout%';
/** Whether the last answer was that the server has ended the session which this tab still holds. */
let isLoggedOut = false;

/** The key of what to tell of a read that has just failed, which is `usual` unless a login is what helps. */
export const failureKey = (usual: string): string => (isLoggedOut ? LOGGED_OUT : usual);

const failure = (detail: string, kind: string) => `error - server : ${detail} - ${kind}`;

export const TIMED_OUT = failure('timeout', 'network related');

/** Notes whether the server has ended the session, and gives what it says: in its own words but for that end. */
export function takeWords(xhr: XMLHttpRequest): string {
  isLoggedOut = xhr.status === 401 && readEntry('Session') !== null;
  return isLoggedOut ? wording(LOGGED_OUT) : xhr.responseText;
}

function outcomeOf(xhr: XMLHttpRequest): Outcome {
  const detail = takeWords(xhr) || xhr.statusText || 'error';
  if (xhr.status < 200 || xhr.status > 299) {
    return { error: failure(detail, 'error'), refused: !GATEWAY_FAILURES.includes(xhr.status) };
  }
  try {
    return { value: JSON.parse(xhr.responseText) };
  } catch (cause) {
    const declaredJson = /\bjson\b/i.test(xhr.getResponseHeader('Content-Type') ?? '');
    return { error: declaredJson ? failure(detail, 'parsererror') : (cause as Error).message };
  }
}

/** An answer that names a request key is this tab's only if this tab issued the key. */
function isForeign(outcome: Outcome, own?: string): boolean {
  const key = 'value' in outcome && (outcome.value as { ajax_key?: string } | null)?.ajax_key;
  return key ? key !== own && !keyLog.read().includes(key) : false;
}

/** Sends the request under a fresh key, and calls `done` exactly once. */
export function send(request: Request, done: (outcome: Outcome) => void, resends = 0): void {
  const { settings, body } = request;
  const key = generateUuid();
  keyLog.write([...keyLog.read(), key]);
  const address = `${request.address}${request.address.includes('?') ? '&' : '?'}ajax_key=${key}`;

  const unanswered = (error: string) => {
    isLoggedOut = false;
    done({ error });
  };
  const lost = () => unanswered(failure('error', 'network related'));
  const xhr = new XMLHttpRequest();
  xhr.open(settings.method, settings === ajaxGet ? `${address}&_=${cacheBreaker++}` : address);
  xhr.withCredentials = true;
  xhr.timeout = settings.timeout;
  if (settings === ajaxPost) xhr.setRequestHeader('Content-Type', 'application/x-www-form-urlencoded; charset=UTF-8');
  xhr.ontimeout = () => unanswered(TIMED_OUT);
  xhr.onerror = lost;
  // A reload aborts what is under way, and must not count as a failure: a page that is going runs no more timers.
  xhr.onabort = () => setTimeout(lost);
  xhr.onload = () => {
    const outcome = outcomeOf(xhr);
    // The log may have dropped a slow write's key by now, and the write must not be made again for that.
    if (!isForeign(outcome, settings === ajaxPost ? key : undefined)) done(outcome);
    else if (resends < MAX_RESENDS) send({ ...request, address }, done, resends + 1);
    else done({ error: failure('unknown request key', 'error') });
  };
  xhr.send(body);
}
