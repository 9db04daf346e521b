import { declarations, type TypeName } from '../../src/models';
import { fieldPrefix } from '../../src/models/record';
import { demand, type User } from './access';
import type { Database } from './database';
import type { Feature, Handler } from './feature';
import { decodeForm, type Form, isForm } from './form';
import { type Exchange, MEGABYTE, Refusal, readBody, sendJson } from './http';
import { oncePerKey } from './repeats';
import { revive } from './revive';

/** Roomy, because an e-mailed report carries its pictures inside its markup. */
export const MAX_POST_SIZE = 16 * MEGABYTE;
/** Enough for a log-out that still carries its session, or an error report. */
export const MAX_VISITOR_POST_SIZE = MEGABYTE / 4;

/** What the frame needs of the features, which it cannot import: they are built on it. */
interface Services {
  userOfCookie(db: Database, cookie: string | undefined): User | undefined;
  countRequest(db: Database, practiceId: number, method: Handler['method'], bytes: number): void;
}

/** The road of every record: find the handler, decode, check the caller, revive, answer. */
export function createApi(
  features: Feature[],
  { userOfCookie, countRequest }: Services,
): (exchange: Exchange, type: string) => Promise<void> {
  const findHandler = indexHandlers(features.flatMap(({ handlers = [] }) => handlers));
  const aroundPosts = features.flatMap(({ aroundPost }) => aroundPost ?? []);
  const once = oncePerKey();

  return async ({ request, response, query, db, settings }, type) => {
    for (const feature of features) feature.beforeRequest?.(db);
    const handler = findHandler(request.method, type);
    const isWrite = handler.method === 'POST';
    const limit = userOfCookie(db, request.headers.cookie) ? MAX_POST_SIZE : MAX_VISITOR_POST_SIZE;
    const body = isWrite ? await readBody(request, 'application/x-www-form-urlencoded', limit) : undefined;
    const form = decodeForm(body?.toString() ?? query);

    // Looked up again: the session may have ended while the body was arriving.
    const user = callerOf(userOfCookie(db, request.headers.cookie), form, handler);
    demand(user, handler.requires);

    const record = revive(declarations[handler.type], form);
    const context = { db, settings, user, practiceId: user?.practiceId, headers: {} };
    const answer = () => handler.answer(record, context) ?? {};
    const post = aroundPosts.reduce<() => unknown>((inner, around) => () => around(context, inner), answer);
    const key = user && query.includes('ajax_key=') ? `${user.sessionId} ${type} ${query}` : undefined;
    const sent = sendJson(response, isWrite ? once(key, db.transaction(post).immediate) : answer(), context.headers);

    if (user) countRequest(db, user.practiceId, handler.method, query.length + (body?.length ?? 0) + sent);
  };
}

function indexHandlers(handlers: Handler[]): (method: string | undefined, type: string) => Handler {
  const byType = new Map<string, Handler[]>();
  for (const handler of handlers) {
    const others = byType.get(handler.type) ?? [];
    if (others.some(({ method }) => method === handler.method)) {
      throw new Error(`${handler.method} ${handler.type} has two handlers.`);
    }
    byType.set(handler.type, [...others, handler]);
  }
  return (method, type) => {
    if (!isTypeName(type)) throw new Refusal(404, 'There is no such record type.');
    const handler = byType.get(type)?.find((candidate) => candidate.method === method);
    if (!handler) throw new Refusal(405, `${type} does not take ${method}.`);
    return handler;
  };
}

function isTypeName(name: string): name is TypeName {
  return Object.hasOwn(declarations, name);
}

/**
 * Tabs share one cookie but each has its own session. A tab that shows an earlier user, or has lost its session, must
 * not act as the one who has logged in since, so its posts count as nobody's.
 */
function callerOf(user: User | undefined, form: Form, { method, type, requires }: Handler): User | undefined {
  const session = form[`${fieldPrefix(type)}_session`];
  const named = isForm(session) && isForm(session.session_user) ? session.session_user.user_id : undefined;
  if (!user || method === 'GET' || named === String(user.id)) return user;
  // A login has no session yet, and ends the one that the browser had.
  if (type === 'Login' && named === undefined) return user;
  if (requires === 'nothing') return undefined;
  throw new Refusal(409, 'This tab is not logged in as the current user of this browser. Please log in again.');
}
