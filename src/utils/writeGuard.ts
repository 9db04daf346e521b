/** Keeps a write from being made twice, without holding back one that was never made. */
import { ACCOUNT_WRITES } from '../models/accounts/account';
import type { WriteRules } from '../models/fields';
import { boundedLog } from './tabStorage';

/** `unknown`: the write was sent, but nothing that came back says whether it was stored. */
export type WriteEnd = 'answered' | 'refused' | 'unknown';

export interface Write {
  type: string;
  /** The record as JSON, without the session. */
  post: string;
  rules: WriteRules;
}

interface LoggedWrite {
  request_type: string;
  request_timestamp: string;
  request_post: string;
  /** Missing while the write is under way. */
  request_end?: Exclude<WriteEnd, 'refused'>;
}

const log = boundedLog<LoggedWrite>('Request', 'request_entrys', 5);
/** The writes that are under way, also those that only set a state and so are not logged. */
const underWay = new Set<string>();
/** How many writes to accounts have ended, but for the refused ones. */
let accountChanges = 0;
let waitingReads: (() => void)[] = [];

const keyOf = ({ type, post }: Write) => type + post;
const isAttemptAt = (write: Write) => (entry: LoggedWrite) =>
  entry.request_type === write.type && entry.request_post === write.post;

const contentOf = (post: string, { attemptId }: WriteRules) =>
  attemptId ? post.replace(new RegExp(`"${attemptId}":"\\w*"`, 'g'), '') : post;

/** An earlier attempt at the same content, of which nobody knows the end. */
const mayHaveStored =
  ({ type, post, rules }: Write) =>
  (entry: LoggedWrite) =>
    entry.request_end === 'unknown' &&
    entry.request_type === type &&
    contentOf(entry.request_post, rules) === contentOf(post, rules);

/** Takes the entries out of the log. An empty storage stays empty: the session may have ended meanwhile. */
function forget(isForgotten: (entry: LoggedWrite) => boolean): void {
  const entries = log.read();
  if (entries.some(isForgotten)) log.write(entries.filter((entry) => !isForgotten(entry)));
}

/** Gives its end to those of the entries that are under way. Tells whether there were any. */
function logEnd(end: LoggedWrite['request_end'], isEnded: (entry: LoggedWrite) => boolean): boolean {
  const entries = log.read();
  const ended = entries.filter((entry) => !entry.request_end && isEnded(entry));
  for (const entry of ended) entry.request_end = end;
  if (ended.length > 0) log.write(entries);
  return ended.length > 0;
}

type Verdict = 'send' | 'duplicate' | 'perhaps stored';

function _checkRequest(write: Write): Verdict {
  const entries = log.read();
  if (entries.some(mayHaveStored(write))) {
    // Held back once. Whoever sends it yet again has been asked to check.
    forget(mayHaveStored(write));
    return 'perhaps stored';
  }
  const mayFollow = ({ request_end }: LoggedWrite) => write.rules.write === 'repeatable' && request_end === 'answered';
  const earlier = entries.find((entry) => isAttemptAt(write)(entry) && !mayFollow(entry));
  const attempt = { request_type: write.type, request_timestamp: new Date().toISOString(), request_post: write.post };
  log.write([...entries, { ...attempt, request_end: earlier?.request_end }]);
  return earlier ? 'duplicate' : 'send';
}

/** Whether the write may go out. If so, tell `endWrite` what became of it. */
export function beginWrite(write: Write): Verdict {
  if (write.rules.write === 'free' || write.rules.write === 'unguarded') return 'send';
  if (write.rules.write === 'state' && underWay.has(keyOf(write))) return 'duplicate';
  const verdict = write.rules.write === 'state' ? 'send' : _checkRequest(write);
  if (verdict === 'send') underWay.add(keyOf(write));
  return verdict;
}

export function endWrite(write: Write, end: WriteEnd): void {
  underWay.delete(keyOf(write));
  if (end !== 'refused' && ACCOUNT_WRITES.includes(write.type)) accountChanges++;
  // Once the write's own callback has run, which may change the reference to read by.
  queueMicrotask(() => {
    for (const read of waitingReads.splice(0)) read();
  });
  if (end === 'refused') return forget(isAttemptAt(write));
  // Also after an unknown end: the removal may have been made.
  forget((entry) => write.rules.undoes?.includes(entry.request_type) ?? false);
  logEnd(end, isAttemptAt(write));
}

/** For a page that has just loaded: what the one before left under way has ended unknown. Tells whether it left any. */
export function endCutOffWrites(): boolean {
  return logEnd('unknown', () => true);
}

/**
 * Calls back as soon as no write that names the account is under way: what is read during one is soon out of date. It
 * gives the number of changes so far. Once that is another, what was read of an account is no longer known.
 */
export function afterAccountWrites(reference: string, cb: (changes: number) => void): void {
  const isUnderWay = ACCOUNT_WRITES.some((type) =>
    [...underWay].some((key) => key.startsWith(type) && key.includes(JSON.stringify(reference))),
  );
  if (isUnderWay) waitingReads.push(() => afterAccountWrites(reference, cb));
  else cb(accountChanges);
}

export function forgetWritesUnderWay(): void {
  underWay.clear();
  waitingReads = [];
}
