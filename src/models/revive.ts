/** A form carries only texts, and what the server kept of one comes back so. This gives them their kinds again. */
import { type Declaration, type Field, fieldsOf, type Values } from './fields';

/** No leading zeros, and few enough digits to be exact: "007" and a sixteen-digit reference stay texts. */
const NUMERIC_ID = /^(0|[1-9]\d{0,14})$/;
const WHOLE_NUMBER = /^-?\d{1,15}$/;
const DECIMAL = /^[-+]?(\d{1,15}(\.\d*)?|\.\d+)(e-\d+)?$/;

/** Throws, or gives what is to stand in place of a value that is not of its field's kind. */
export type OnUnreadable = (name: string, expected: string, value: unknown) => unknown;

export const isStructure = (value: unknown): value is object => typeof value === 'object' && value !== null;

/**
 * The declared fields with their declared kinds, and with the lists that vanished for being empty. Undeclared members
 * are dropped, except where a structure declares none: that is passed on as it came.
 */
export function revive<D extends Declaration>(declaration: D, data: object, unreadable: OnUnreadable): Values<D> {
  const entries = fieldsOf(declaration).map(([name, field]) => [
    name,
    reviveField(name, field, Reflect.get(data, name), unreadable),
  ]);
  return Object.fromEntries(entries.filter(([, value]) => value !== undefined));
}

function reviveField(name: string, field: Field, value: unknown, unreadable: OnUnreadable): unknown {
  // Null travels as an empty value in a post, and as the word in a query.
  const isUnset =
    value === undefined || value === null || (field.kind !== 'text' && (value === '' || value === 'null'));
  if (isUnset) return field.kind === 'list' ? [] : undefined;
  if (field.kind === 'list') return reviveList(name, field, value, unreadable);
  if (field.orText && typeof value === 'string') return value;
  if (field.kind === 'nested') return reviveStructure(name, field.members ?? {}, fromJson(value), unreadable);
  if (isStructure(value)) return unreadable(name, 'a plain value', value);
  const text = String(value);
  switch (field.kind) {
    case 'text':
      return text;
    case 'id':
      return NUMERIC_ID.test(text) ? Number(text) : text;
    case 'count':
      return WHOLE_NUMBER.test(text) ? Number(text) : unreadable(name, 'a whole number', value);
    case 'amount':
      return DECIMAL.test(text) ? Number(text) : unreadable(name, 'a number', value);
    case 'flag':
      return text === 'true' || text === 'false' ? text === 'true' : unreadable(name, 'true or false', value);
  }
}

function reviveList(name: string, { members }: Field, value: unknown, unreadable: OnUnreadable): unknown {
  // A query joins the elements of a list with commas.
  const split = (joined: string) => (members ? fromJson(`[${joined}]`) : joined.split(','));
  const elements = isStructure(value) ? value : split(String(value));
  if (!Array.isArray(elements)) return unreadable(name, 'a list', value);
  return elements.map((element) =>
    members
      ? reviveStructure(name, members, element, unreadable)
      : reviveField(name, { kind: 'text' }, element, unreadable),
  );
}

function reviveStructure(name: string, members: Declaration, value: unknown, unreadable: OnUnreadable): unknown {
  if (!isStructure(value) || Array.isArray(value)) return unreadable(name, 'made of named members', value);
  return fieldsOf(members).length > 0 ? revive(members, value, unreadable) : value;
}

/** A query carries a structure as JSON. Anything else is handed back. */
function fromJson(value: unknown): unknown {
  if (typeof value !== 'string') return value;
  try {
    return JSON.parse(value, (key, member) => (key === '__proto__' ? undefined : member));
  } catch {
    return value;
  }
}
