import { existsSync, readFileSync } from 'node:fs';
import { parseEnv } from 'node:util';
import type { Settings } from '../src/config';

const root = new URL('../', import.meta.url);

/** The environment, over whatever `.env` in the project's folder says. */
export function environment(): Record<string, string | undefined> {
  const file = new URL('.env', root);
  return { ...(existsSync(file) ? parseEnv(readFileSync(file, 'utf8')) : {}), ...process.env };
}

const withSlash = (address: string) => (address.endsWith('/') ? address : `${address}/`);

/** The client's settings. The defaults suit the local practice server, which serves the page and the data alike. */
export function clientSettings(env = environment()): Settings {
  return {
    APP_VERSION: env.APP_VERSION || JSON.parse(readFileSync(new URL('package.json', root), 'utf8')).version,
    APP_TEST: env.APP_TEST === 'true' || env.APP_TEST === '1',
    REST_SERVER_LOCATION: withSlash(env.REST_SERVER_LOCATION || '/'),
    FILE_SERVER_LOCATION: withSlash(env.FILE_SERVER_LOCATION || '/'),
    LOGOUT_PRACTICE_NUMBER: env.LOGOUT_PRACTICE_NUMBER || 'logout',
    LOGOUT_PASSWORD: env.LOGOUT_PASSWORD || 'logout',
    SUPPORT_PHONE: env.SUPPORT_PHONE || '010 000 0000',
    SUPPORT_EMAIL: env.SUPPORT_EMAIL || 'support@example.com',
    BUREAU_APP_LOCATION: env.BUREAU_APP_LOCATION || 'https://example.com/bureau-camera-app',
  };
}
