import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto';

const FULL_COST = 2 ** 15;

/** For the demonstration password, which is printed at every start and checked by every test. */
export const DEMO_COST = 2 ** 10;

function derive(password: string, salt: string, cost: number): Buffer {
  return scryptSync(password.normalize(), salt, 32, { cost, maxmem: 256 * 8 * cost });
}

/** The scrypt cost, a fresh salt and the hash, joined by colons. */
export function hashPassword(password: string, cost = FULL_COST): string {
  const salt = randomBytes(16).toString('hex');
  return [cost, salt, derive(password, salt, cost).toString('hex')].join(':');
}

export function matchesPassword(password: string, stored: string): boolean {
  const [cost, salt = '', hash = ''] = stored.split(':');
  return timingSafeEqual(derive(password, salt, Number(cost)), Buffer.from(hash, 'hex'));
}
