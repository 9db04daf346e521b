import { resolve } from 'node:path';
import { fileURLToPath } from 'node:url';
import { clientSettings, environment } from '../scripts/settings';

export interface ServerSettings {
  /** Where the database is kept between runs. */
  dataDir: string;
  /** The built client. */
  staticDir: string;
  /** 0 picks a free port. */
  port: number;
  /** Loopback unless given. */
  host?: string;
  /** The password that the demonstration users get when they are made, at the first start. */
  demoPassword: string;
  /** The login that ends a session in place of starting one. */
  logout: { practiceNumber: string; password: string };
}

export const LOOPBACK = '127.0.0.1';

const root = fileURLToPath(new URL('../', import.meta.url));

export function serverSettings(env = environment()): ServerSettings {
  const port = env.PORT || '8080';
  if (!/^\d+$/.test(port) || Number(port) > 65535) throw new Error(`PORT must be a port number, not "${port}".`);
  const client = clientSettings(env);
  return {
    dataDir: resolve(root, env.DATA_DIR || '.data'),
    staticDir: resolve(root, 'dist'),
    port: Number(port),
    host: env.HOST || LOOPBACK,
    demoPassword: env.DEMO_PASSWORD || 'demo1234',
    logout: { practiceNumber: client.LOGOUT_PRACTICE_NUMBER, password: client.LOGOUT_PASSWORD },
  };
}
