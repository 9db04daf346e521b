import { type Declaration, type Field, fieldsOf, type Values } from '../../src/models/fields';
import { type Form, type FormValue, isForm } from './form';
import { Refusal } from './http';

/** No leading zeros, and few enough digits to be exact: "007" and a sixteen-digit reference stay texts. */
const NUMERIC_ID = /^(0|[1-9]\d{0,14})$/;
const WHOLE_NUMBER = /^-?\d{1,15}$/;
const DECIMAL = /^[-+]?(\d{1,15}(\.\d*)?|\.\d+)(e-\d+)?$/;

/**
 * Gives the texts of a form back the kinds that their fields declare, and brings back the lists that vanished for
 * being empty. Undeclared members are dropped, except where a structure declares none: that is passed on as it came.
 */
export function revive<D extends Declaration>(declaration: D, form: Form): Values<D> {
  const entries = fieldsOf(declaration).map(([name, field]) => [name, reviveField(name, field, form[name])]);
  return Object.fromEntries(entries.filter(([, value]) => value !== undefined));
}

function reviveField(name: string, field: Field, value: FormValue | undefined): unknown {
  // Null travels as an empty value in a post, and as the word in a query.
  const isUnset = value === undefined || (field.kind !== 'text' && (value === '' || value === 'null'));
  if (isUnset) return field.kind === 'list' ? [] : undefined;
  if (field.kind === 'list') return reviveList(name, field, value);
  if (field.orText && typeof value === 'string') return value;
  if (field.kind === 'nested') {
    return reviveStructure(name, field.members ?? {}, typeof value === 'string' ? fromJson(name, value) : value);
  }
  const text = plain(name, value);
  switch (field.kind) {
    case 'text':
      return text;
    case 'id':
      return NUMERIC_ID.test(text) ? Number(text) : text;
    case 'count':
      return WHOLE_NUMBER.test(text) ? Number(text) : refuse(name, 'a whole number');
    case 'amount':
      return DECIMAL.test(text) ? Number(text) : refuse(name, 'a number');
    case 'flag':
      return text === 'true' || text === 'false' ? text === 'true' : refuse(name, 'true or false');
  }
}

function reviveList(name: string, { members }: Field, value: FormValue): unknown[] {
  // A query joins the elements of a list with commas.
  const split = (joined: string) => (members ? fromJson(name, `[${joined}]`) : joined.split(','));
  const elements = typeof value === 'string' ? split(value) : value;
  if (!Array.isArray(elements)) return refuse(name, 'a list');
  return elements.map((element) => (members ? reviveStructure(name, members, element) : plain(name, element)));
}

function reviveStructure(name: string, members: Declaration, value: FormValue): object {
  if (!isForm(value)) return refuse(name, 'made of named members');
  return fieldsOf(members).length > 0 ? revive(members, value) : value;
}

/** A query carries a structure as JSON. This reads it as if it had been posted. */
function fromJson(name: string, json: string): FormValue {
  try {
    return JSON.parse(json, (key, value) => {
      if (key === '__proto__') return undefined;
      return typeof value === 'object' && value !== null ? value : String(value ?? '');
    });
  } catch {
    return refuse(name, 'made of named members');
  }
}

function plain(name: string, value: FormValue): string {
  return typeof value === 'string' ? value : refuse(name, 'a plain value');
}

function refuse(name: string, expected: string): never {
  throw new Refusal(400, `The field ${name} must be ${expected}.`);
}
