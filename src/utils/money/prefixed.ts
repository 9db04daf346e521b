/*
 * Reads and writes fields named by a prefix, an underscore and a short name, so that one
 * calculation can serve several kinds of line.
 */
import type { Amount } from './rounding';

/** Fields that share a prefix: `Prefixed<'bill', 'total'>` is `{ bill_total: Amount }`. */
export type Prefixed<P extends string, Name extends string, Value = Amount> = Record<`${P}_${Name}`, Value>;

export function readField(line: object, prefix: string, name: string): Amount {
  return Reflect.get(line, `${prefix}_${name}`);
}

/**
 * Changes the target in place and returns that same object.
 */
export function writeFields<T extends object, P extends string, Name extends string, Value>(
  target: T,
  prefix: P,
  values: Record<Name, Value>,
): T & Prefixed<P, Name, Value> {
  for (const [name, value] of Object.entries(values)) Reflect.set(target, `${prefix}_${name}`, value);
  return target as T & Prefixed<P, Name, Value>;
}
