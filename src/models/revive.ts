/** A form carries only texts, and what the server kept of one comes back so. This gives them their kinds again. */
import { type Declaration, type Field, fieldsOf, texts, type Values } from './fields';

/** No leading zeros, and few enough digits to be exact: "007" and a sixteen-digit reference stay texts. */
const NUMERIC_ID = /^(0|[1-9]\d{0,14})$/;
const WHOLE_NUMBER = /^-?\d{1,15}$/;
const DECIMAL = /^[-+]?(\d{1,15}(\.\d*)?|\.\d+)(e-\d+)?$/;

export interface Manner {
  /** Throws, or gives what is to stand in place of a value that is not of its field's kind. */
  unreadable(name: string, expected: string, value: unknown): unknown;
  /**
   * For a record that will go back to where it came from: undeclared members stay as they came, and so does a plain
   * value in place of a list. Else the former are dropped, and the latter is a query's list.
   */
  keepsRest?: boolean;
}

export const isStructure = (value: unknown): value is object => typeof value === 'object' && value !== null;

/** A claim's response lines are named like a display value, but come from the server. */
const isDisplayValue = (name: string) => name.startsWith('tmp_') && name !== 'tmp_response_items';

/** A copy without unset members and without display values, at any depth. The latter are never sent. */
export function withoutTmps<T>(value: T): T;
export function withoutTmps(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(withoutTmps);
  if (!isStructure(value)) return value;
  const kept = Object.entries(value).filter(([name, member]) => member !== undefined && !isDisplayValue(name));
  return Object.fromEntries(kept.map(([name, member]) => [name, withoutTmps(member)]));
}

/** As a page shows it: without blanks around it, and with one between two words. */
export const asShown = (text: string): string => text.replace(/\s+/g, ' ').trim();

/** Schemes are told apart by their names. A person's stay as they came, as a save posts what was stored. */
const SCHEME_NAME = /scheme_(admin|plan)(_name)?$/;

/**
 * A server may send null for any member or row that is not there, a number for a text, a flag as a word, and an empty
 * scheme for none. Declared members become undefined, texts and flags, at any depth and in place, and a declared list
 * loses its nulls. What no declaration knows stays as it came, for the server to get back.
 */
export function settle(members: Declaration, value: unknown): void {
  if (!isStructure(value)) return;
  if (Array.isArray(value)) {
    if (value.includes(null)) value.splice(0, value.length, ...value.filter((element) => element !== null));
    for (const [i, element] of value.entries()) {
      if (typeof element === 'number') value[i] = String(element);
      else settle(members, element);
    }
    return;
  }
  const structure = value as Record<string, unknown>;
  // A report's rows come by the thousand, and `Object.entries` would take longer than parsing them.
  for (const name in structure) {
    const member = structure[name];
    const isWord = member === 'true' || member === 'false';
    if (typeof member === 'string' && !isWord) {
      if ((member.endsWith(' ') || member.includes('  ')) && SCHEME_NAME.test(name)) structure[name] = asShown(member);
      continue;
    }
    if (typeof member !== 'object' && typeof member !== 'number' && !isWord) continue;
    const field = members[name] as Field | undefined;
    if (member === null && field) structure[name] = undefined;
    else if (isWord && field?.kind === 'flag') structure[name] = member === 'true';
    else if (typeof member === 'number' && (field?.kind === 'text' || field === texts))
      structure[name] = String(member);
    else if (field) {
      settle(field.members ?? {}, member);
      if (name.endsWith('medical_scheme') && !holds(field, member)) structure[name] = undefined;
    }
  }
}

/** Whether a declared member holds more than an empty text or a flag, at any depth. */
function holds({ kind, members }: Field, value: unknown): boolean {
  if (isStructure(value))
    return Object.entries(value).some(([name, member]) => {
      const field = members?.[name] as Field | undefined;
      return !!field && holds(field, member);
    });
  return kind !== 'flag' && !!value;
}

/**
 * The declared fields with their declared kinds, and with the lists that vanished for being empty. A structure for
 * which no members are declared is passed on as it came.
 */
export function revive<D extends Declaration>(declaration: D, data: object, manner: Manner): Values<D> {
  const entries = fieldsOf(declaration).map(([name, field]) => [
    name,
    reviveField(name, field, Reflect.get(data, name), manner),
  ]);
  const values = Object.fromEntries(entries.filter(([, value]) => value !== undefined));
  if (!manner.keepsRest) return values;
  const rest = Object.entries(data).filter(([name]) => !Object.hasOwn(declaration, name));
  return { ...values, ...withoutTmps(Object.fromEntries(rest)) };
}

function reviveField(name: string, field: Field, value: unknown, manner: Manner): unknown {
  if (value === '' && field.whenEmpty !== undefined) return field.whenEmpty;
  // Null travels as an empty value in a post, and as the word in a query.
  const isUnset =
    value === undefined || value === null || (field.kind !== 'text' && (value === '' || value === 'null'));
  if (isUnset) return field.kind === 'list' ? [] : undefined;
  if (field.kind === 'list') return reviveList(name, field, value, manner);
  if (field.orText && typeof value === 'string') return value;
  if (field.kind === 'nested') return reviveStructure(name, field.members ?? {}, fromJson(value), manner);
  if (isStructure(value)) return manner.unreadable(name, 'a plain value', value);
  const text = String(value);
  switch (field.kind) {
    case 'text':
      return text;
    case 'id':
      return NUMERIC_ID.test(text) ? Number(text) : text;
    case 'count':
      return WHOLE_NUMBER.test(text) ? Number(text) : manner.unreadable(name, 'a whole number', value);
    case 'amount':
      return DECIMAL.test(text) ? Number(text) : manner.unreadable(name, 'a number', value);
    case 'flag':
      return text === 'true' || text === 'false' ? text === 'true' : manner.unreadable(name, 'true or false', value);
  }
}

function reviveList(name: string, { members }: Field, value: unknown, manner: Manner): unknown {
  if (manner.keepsRest && !isStructure(value)) return value;
  // A query joins the elements of a list with commas.
  const split = (joined: string) => (members ? fromJson(`[${joined}]`) : joined.split(','));
  const elements = isStructure(value) ? value : split(String(value));
  // A server may send a list back as an object whose keys number the elements.
  const isList = isStructure(elements) && Object.keys(elements).every((key) => /^\d+$/.test(key));
  if (!isList) return manner.unreadable(name, 'a list', value);
  return Object.values(elements).map((element) =>
    members ? reviveStructure(name, members, element, manner) : reviveField(name, { kind: 'text' }, element, manner),
  );
}

function reviveStructure(name: string, members: Declaration, value: unknown, manner: Manner): unknown {
  if (!isStructure(value) || Array.isArray(value)) return manner.unreadable(name, 'made of named members', value);
  return manner.keepsRest || fieldsOf(members).length > 0 ? revive(members, value, manner) : value;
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
