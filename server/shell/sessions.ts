/*
 * Ties a browser to a user by a random token: the cookie carries the token, and the table holds
 * its SHA-256 hash with the user and an expiry time. Starting or ending a session changes the row
 * and the Set-Cookie header together. On a later request userOfCookie turns the cookie back into a
 * user, whose sessionId tells the ending functions which row is meant.
 */
import { createHash, randomBytes } from 'node:crypto';
import type { User } from '../frame/access';
import { type Database, insert } from '../frame/database';
import { type Feature, onPost, type Visit } from '../frame/feature';
import { privilegesOf } from './privileges';
import { demandOwnUser } from './users';

const COOKIE = 'orbenta_session';
const COOKIE_ATTRIBUTES = 'Path=/; HttpOnly; SameSite=Strict';
/**
 * In milliseconds, like expires_ms and Date.now().
 */
const LIFETIME = 24 * 60 * 60 * 1000;

export const sessions: Feature = {
  tables: [
    `CREATE TABLE sessions (
      session_id INTEGER PRIMARY KEY,
      token_hash TEXT NOT NULL UNIQUE,
      user_id INTEGER NOT NULL REFERENCES users,
      expires_ms INTEGER NOT NULL
    ) STRICT`,
  ],
  handlers: [
    onPost('Session', 'login', ({ session_user }, context) => {
      demandOwnUser(session_user?.user_id, context);
      return { session_active: true };
    }),
  ],
};

const hashOf = (token: string) => createHash('sha256').update(token).digest('hex');

/** Starts a session in place of the one that the browser had. */
export function startSession(visit: Visit, userId: number): void {
  const { db, headers } = visit;
  // Has to run before the new cookie is set, because both write the same header and the last value
  // wins.
  endSession(visit);
  // Removes the expired sessions of all users; until then userOfCookie passes over them by the
  // same limit.
  db.prepare('DELETE FROM sessions WHERE expires_ms <= ?').run(Date.now());
  const token = randomBytes(32).toString('base64url');
  insert(db, 'sessions', { token_hash: hashOf(token), user_id: userId, expires_ms: Date.now() + LIFETIME });
  headers['Set-Cookie'] = `${COOKIE}=${token}; ${COOKIE_ATTRIBUTES}`;
}

export function endSession({ db, user, headers }: Visit): void {
  // Without a user there is no row to delete, and the cookie is left as it is.
  if (!user) return;
  db.prepare('DELETE FROM sessions WHERE session_id = ?').run(user.sessionId);
  // Max-Age=0 makes the browser drop the cookie, which it finds by the same name and path.
  headers['Set-Cookie'] = `${COOKIE}=; Max-Age=0; ${COOKIE_ATTRIBUTES}`;
}

/** Logs the user out everywhere but in the calling browser. */
export function endOtherSessions(db: Database, user: User): void {
  db.prepare('DELETE FROM sessions WHERE user_id = ? AND session_id <> ?').run(user.id, user.sessionId);
}

type SessionRow = Record<
  'session_id' | 'user_id' | 'practice_id' | 'user_admin' | 'app_permission_is_qov_king',
  number
>;

export function userOfCookie(db: Database, cookies = ''): User | undefined {
  // The name must open the header or follow a semicolon, so a longer name with the same ending
  // does not match. From "a=1; orbenta_session=xyz" this takes "xyz".
  const token = cookies.match(`(?:^|; *)${COOKIE}=([^;]+)`)?.[1];
  if (!token) return undefined;
  // Because user_active is tested here, a deactivated user is locked out at once, even while the
  // session row remains.
  const row = db
    .prepare<[string, number], SessionRow>(
      `SELECT session_id, user_id, practice_id, user_admin, app_permission_is_qov_king
      FROM sessions JOIN users USING (user_id) WHERE token_hash = ? AND expires_ms > ? AND user_active`,
    )
    .get(hashOf(token), Date.now());
  if (!row) return undefined;
  return {
    id: row.user_id,
    practiceId: row.practice_id,
    sessionId: row.session_id,
    isPracticeAdmin: Boolean(row.user_admin),
    hasTopPermission: Boolean(row.app_permission_is_qov_king),
    privileges: privilegesOf(db, row.user_id),
  };
}
