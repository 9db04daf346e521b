/** Keeps a write from being made twice, without holding back one that was never made. */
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
  request_answered?: boolean;
}

const log = boundedLog<LoggedWrite>('Request', 'request_entrys', 5);
/** Not in the storage: a reload cuts these off, and their end is unknown from then on. */
const underWay = new Set<string>();

const keyOf = ({ type, post }: Write) => type + post;
const isAttemptAt = (write: Write) => (entry: LoggedWrite) =>
  entry.request_type === write.type && entry.request_post === write.post;

/** Takes the entries out of the log. An empty storage stays empty: the session may have ended meanwhile. */
function forget(isForgotten: (entry: LoggedWrite) => boolean): void {
  const entries = log.read();
  if (entries.some(isForgotten)) log.write(entries.filter((entry) => !isForgotten(entry)));
}

type Verdict = 'send' | 'duplicate' | 'perhaps stored';

function _checkRequest(write: Write): Verdict {
  const entries = log.read();
  const earlier = entries.filter(isAttemptAt(write));
  const request_answered = earlier.some((entry) => entry.request_answered);
  if (earlier.length > 0 && !request_answered && !underWay.has(keyOf(write))) {
    // Held back once. Whoever sends it yet again has been asked to check.
    forget(isAttemptAt(write));
    return 'perhaps stored';
  }
  const attempt = { request_type: write.type, request_timestamp: new Date().toISOString(), request_post: write.post };
  log.write([...entries, { ...attempt, request_answered }]);
  return earlier.length > 0 ? 'duplicate' : 'send';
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
  if (end === 'refused') return forget(isAttemptAt(write));
  // Also after an unknown end: the removal may have been made.
  forget((entry) => write.rules.undoes?.includes(entry.request_type) ?? false);
  const entries = log.read();
  const attempts = end === 'answered' ? entries.filter(isAttemptAt(write)) : [];
  for (const attempt of attempts) attempt.request_answered = true;
  if (attempts.length > 0) log.write(entries);
}

export function forgetWritesUnderWay(): void {
  underWay.clear();
}
