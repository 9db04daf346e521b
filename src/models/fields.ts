/** The words with which a record type declares its fields. */

export interface Field<T = unknown> {
  readonly kind: 'text' | 'id' | 'amount' | 'count' | 'flag' | 'nested' | 'list';
  /** The members of a nested object, or of each element of a list of objects. */
  readonly members?: Declaration;
  /** A plain text may stand in place of the nested object. */
  readonly orText?: boolean;
  /** What an empty text stands for, where that is a value. */
  readonly whenEmpty?: T;
  /** Never set: it carries the value's type for the compiler. */
  readonly value?: T;
}

/** How the store treats a type's writes. Unlike the descriptor's members, these never travel with a record. */
export interface WriteRules {
  /**
   * A write is taken to create something, and must not repeat one of the last five. A `repeatable` one, as a question to
   * a scheme, is held back only while the same write is under way, and once after a lost answer. So is one that only
   * sets a `state`, but for the lost answer: a repeat does no harm. An `unguarded` one is never held back. Nor is a
   * `free` one, which stores nothing that a user could check, so that its end is never unknown. The last three are not
   * kept in the tab's storage.
   */
  readonly write?: 'repeatable' | 'state' | 'unguarded' | 'free';
  /** For a removal: the types whose earlier writes may be repeated once it has been answered. */
  readonly undoes?: readonly string[];
  /** A field, at any depth, that is new with every attempt. After an unknown end a repeat is known in spite of it. */
  readonly attemptId?: string;
  /** The field that confirms the write, a nested one as "outer.inner". An answer without it is a failure whose end is unknown. */
  readonly receipt?: string;
}

export interface DescriptorOptions extends WriteRules {
  readonly persist?: 'remote' | 'local';
  readonly returnType?: string;
  /** Answered with a list, of which a server may send a single element in its place. */
  readonly isList?: boolean;
  /**
   * For every type that reads one thing, or what belongs to one: the fields that can name it. A read needs one of them,
   * as a server may answer one that names nothing with anybody's.
   */
  readonly key?: readonly string[];
}

/** Fields in their order on the wire. `meta` is for the types that are kept, answered or written differently. */
export interface Declaration {
  readonly meta?: DescriptorOptions;
  readonly [field: string]: Field | DescriptorOptions | undefined;
}

/** The plain data of a declaration. Any field may be unset. */
export type Values<D> = { -readonly [K in Exclude<keyof D, 'meta'>]?: D[K] extends Field<infer T> ? T : never };

export type Id = number | string;

export const text: Field<string> = { kind: 'text' };
/** The server's numbers come back from selects and forms as texts, so compare ids as numbers. */
export const id: Field<Id> = { kind: 'id' };
/** Money or a quantity: a number or a numeric text. */
export const amount: Field<number | string> = { kind: 'amount' };
export const count: Field<number> = { kind: 'count' };
export const flag: Field<boolean> = { kind: 'flag' };
export const texts: Field<string[]> = { kind: 'list' };
export const idOrIds: Field<Id | Id[]> = { kind: 'list' };

export function nested<D extends Declaration>(members: D): Field<Values<D>> {
  return { kind: 'nested', members };
}

export function nestedOrText<D extends Declaration>(members: D): Field<Values<D> | string> {
  return { kind: 'nested', members, orText: true };
}

export function list<D extends Declaration>(members: D): Field<Values<D>[]> {
  return { kind: 'list', members };
}

/** The `meta` of a type whose writes are meant to be made again, but not twice at once. */
export const repeatable: WriteRules = { write: 'repeatable' };

/** The `meta` of a type whose writes only set a state. A removal names the types that add what it removes. */
export function setsState(...undoes: string[]): WriteRules {
  return { write: 'state', undoes };
}

export function fieldsOf(declaration: Declaration): [name: string, field: Field][] {
  return Object.entries(declaration).filter((entry): entry is [string, Field] => entry[0] !== 'meta');
}

/** The members of `T` under longer names: `person_dob` is `account_dependent_person_dob`. */
type WithPrefix<Prefix extends string, T> = { [K in keyof T as `${Prefix}${K & string}`]: T[K] };

export function withPrefix<Prefix extends string, T extends object>(prefix: Prefix, fields: T): WithPrefix<Prefix, T> {
  const entries = Object.entries(fields).map(([name, value]) => [prefix + name, value]);
  return Object.fromEntries(entries) as WithPrefix<Prefix, T>;
}
