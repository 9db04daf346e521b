import { percentDecode, Refusal } from './http';

export type FormValue = string | FormValue[] | Form;
export interface Form {
  [name: string]: FormValue;
}

const MAX_FIELDS = 200_000;
const MAX_DEPTH = 32;
/** Of all names together. Each level can cost a branch: fields times depth would be seconds and a gigabyte. */
const MAX_LEVELS = 500_000;

const FIELD_NAME = /^[^[\]]+(\[[^[\]]*\])*$/;
const POSITION = /^\d{1,9}$/;

/** A structure or a list while it is being filled. Which of the two shows only when all its members are known. */
class Branch {
  readonly members = new Map<string, string | Branch>();
  private nextPosition = 0;

  put([name = '', ...rest]: string[], value: string): void {
    const key = name === '' ? String(this.nextPosition) : name;
    if (POSITION.test(key)) this.nextPosition = Math.max(this.nextPosition, Number(key) + 1);
    const member = this.members.get(key) ?? (rest.length > 0 ? new Branch() : value);
    if (member instanceof Branch && rest.length > 0) {
      this.members.set(key, member);
      member.put(rest, value);
    } else if (typeof member === 'string' && rest.length === 0) {
      this.members.set(key, value);
    } else {
      throw new Refusal(400, `The field ${key} is given both as a value and as a structure.`);
    }
  }

  toForm(): Form {
    return Object.fromEntries([...this.members].map(([key, member]) => [key, finish(member)]));
  }
}

/** Positions only put a list in order: the gaps that empty elements leave are closed. */
function finish(member: string | Branch): FormValue {
  if (typeof member === 'string') return member;
  const entries = [...member.members];
  if (!entries.every(([key]) => POSITION.test(key))) return member.toForm();
  return entries.sort(([a], [b]) => Number(a) - Number(b)).map(([, element]) => finish(element));
}

function pathOf(name: string): string[] {
  const path = name.replaceAll(']', '').split('[', MAX_DEPTH + 1);
  if (path.length > MAX_DEPTH) throw new Refusal(400, `A field is nested more than ${MAX_DEPTH} levels deep.`);
  if (!FIELD_NAME.test(name) || path.includes('__proto__')) throw new Refusal(400, 'A field has a malformed name.');
  return path;
}

/** Decodes a query or a form post with bracketed names (`a[b][0][c]=1`, `a[d][]=2`) whole, or refuses it. */
export function decodeForm(encoded: string): Form {
  const pairs = encoded.split('&', MAX_FIELDS + 1);
  if (pairs.length > MAX_FIELDS) throw new Refusal(413, `The request has more than ${MAX_FIELDS} fields.`);
  const root = new Branch();
  let levels = 0;
  for (const pair of pairs.filter(Boolean)) {
    const [name = '', ...value] = pair.replaceAll('+', ' ').split('=');
    const path = pathOf(percentDecode(name));
    levels += path.length;
    if (levels > MAX_LEVELS) throw new Refusal(413, 'The request has too many nested fields.');
    root.put(path, percentDecode(value.join('=')));
  }
  return root.toForm();
}

export function isForm(value: FormValue | undefined): value is Form {
  return typeof value === 'object' && !Array.isArray(value);
}
