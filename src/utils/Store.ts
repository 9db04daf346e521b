/** The one road between the client and its data: `get` and `set` of every record, to the server or the tab's storage. */
import { config } from '../config';
import { type Callback, type Data, declarations, models, type TypeName } from '../models';
import type { Declaration, WriteRules } from '../models/fields';
import { type Descriptor, fieldPrefix, recordPrototype } from '../models/record';
import { settle } from '../models/revive';
import { ajaxGet, ajaxPost, encodeForm, encodeQuery, type Outcome, send } from './http';
import { wording } from './Stringz';
import { readEntry } from './tabStorage';
import { beginWrite, endWrite, forgetWritesUnderWay, type WriteEnd } from './writeGuard';

export const DUPLICATE_REQUEST = 'duplicate server request';
const NO_PERSISTENCE = 'error - no persist on model def';
export const NO_RECEIPT = 'error - server : incomplete answer - error';

/** A lost connection reads the same for a read and a write, so each failure puts its text in here or takes it out. */
const unknownEnds = new Set<string>();

function build(type: string, source: unknown): { meta: Descriptor } {
  return models[type as TypeName](source as never);
}

function plainForm({ meta: _meta, ...fields }: { meta: Descriptor }): object {
  return JSON.parse(JSON.stringify(fields));
}

/** The declared fields that have a value, in their order, copied deeply: what is sent and what is stored. */
function sterilize<N extends TypeName>(type: N, source: object): Data<N> {
  return plainForm(build(type, source)) as Data<N>;
}

/** Cuts every element of a nested list down to the declared fields of a type, in place. */
function removeTmpsArray<L extends object[]>(list: L | undefined, type: () => { meta: Descriptor }): L | undefined {
  list?.forEach((element, i) => {
    list[i] = plainForm(build(type().meta.type, element));
  });
  return list;
}

function removeTmpsProps<T extends object>(source: T): Omit<T, 'meta' | `tmp${string}`> {
  const kept = Object.entries(source).filter(([name]) => name !== 'meta' && !name.startsWith('tmp'));
  return Object.fromEntries(kept) as T;
}

function killSession(): void {
  sessionStorage.clear();
  forgetWritesUnderWay();
  unknownEnds.clear();
}

function deliver({ type, returnType = type }: Descriptor, outcome: Outcome, cb: Callback<object>): void {
  if ('value' in outcome) settle(declarations[returnType as TypeName], outcome.value);
  if ('error' in outcome) cb(outcome.error, null);
  else if (!outcome.value) cb(null, null);
  else {
    const { meta: rules }: Declaration = declarations[type as TypeName];
    const value = rules?.isList ? [outcome.value].flat() : outcome.value;
    cb(null, Array.isArray(value) ? value.map((element) => build(returnType, element)) : build(returnType, value));
  }
}

/** How the write ended whose callback got this error text. The held-back repeat of an unknown end is one too. */
function endOf(error: string | null): WriteEnd {
  if (!error) return 'answered';
  return unknownEnds.has(error) ? 'unknown' : 'refused';
}

function noteEnd(outcome: Outcome, isUnknown: boolean): Outcome {
  if ('error' in outcome) unknownEnds[isUnknown ? 'add' : 'delete'](outcome.error);
  return outcome;
}

function judge(outcome: Outcome, { receipt }: WriteRules): [WriteEnd, Outcome] {
  if ('error' in outcome) return [outcome.refused ? 'refused' : 'unknown', outcome];
  const says = (path: string) =>
    Boolean(path.split('.').reduce((holder, field) => Reflect.get(Object(holder), field), outcome.value));
  return receipt && !says(receipt) ? ['unknown', { error: NO_RECEIPT }] : ['answered', outcome];
}

function sessionField(type: string): object {
  const session = readEntry('Session');
  return session ? { [`${fieldPrefix(type)}_session`]: session } : {};
}

/** Whether a read names what it is for. True does not: a report asks for its keys with it. */
function isNamed(type: string, fields: object): boolean {
  const { meta }: Declaration = declarations[type as TypeName];
  return !meta?.key || meta.key.some((name) => ![undefined, null, '', true].includes(Reflect.get(fields, name)));
}

function readRemote(meta: Descriptor, fields: object, cb: Callback<object>): void {
  if (!isNamed(meta.type, fields)) return cb(wording('%stringz_loading_nameless%'), null);
  const query = encodeQuery(fields);
  const address = config.REST_SERVER_DATA_LOCATION + meta.type + (query && `?${query}`);
  send({ settings: ajaxGet, address }, (outcome) => deliver(meta, noteEnd(outcome, false), cb));
}

function writeRemote(meta: Descriptor, fields: object, cb: Callback<object>): void {
  const declaration: Declaration = declarations[meta.type as TypeName];
  const write = { type: meta.type, post: JSON.stringify(fields), rules: declaration.meta ?? {} };
  const verdict = beginWrite(write);
  if (verdict !== 'send') return deliver(meta, noteEnd({ error: DUPLICATE_REQUEST }, verdict === 'perhaps stored'), cb);
  const address = config.REST_SERVER_DATA_LOCATION + meta.type;
  send({ settings: ajaxPost, address, body: encodeForm({ ...fields, ...sessionField(meta.type) }) }, (received) => {
    const [end, outcome] = judge(received, write.rules);
    endWrite(write, end);
    deliver(meta, noteEnd(outcome, end === 'unknown' && write.rules.write !== 'free'), cb);
  });
}

function readLocal(meta: Descriptor, cb: Callback<object>): void {
  deliver(meta, { value: readEntry(meta.type) }, cb);
}

function writeLocal(meta: Descriptor, fields: object, cb: Callback<object>): void {
  try {
    sessionStorage.setItem(meta.type, JSON.stringify(fields));
  } catch (cause) {
    return cb(`error - storage : ${(cause as Error).message}`, null);
  }
  readLocal(meta, cb);
}

function get(this: { meta: Descriptor }, record: object, cb: Callback<object>): void {
  const { meta } = this;
  if (meta.persist === 'remote') readRemote(meta, plainForm(build(meta.type, record)), cb);
  else if (meta.persist === 'local') readLocal(meta, cb);
  else cb(NO_PERSISTENCE, null);
}

function set(this: { meta: Descriptor }, record: object, cb: Callback<object>): void {
  const { meta } = this;
  const fields = plainForm(build(meta.type, record));
  if (meta.persist === 'remote') writeRemote(meta, fields, cb);
  else if (meta.persist === 'local') writeLocal(meta, fields, cb);
  else cb(NO_PERSISTENCE, null);
}

Object.defineProperties(recordPrototype, { get: { value: get }, set: { value: set } });

/** Every record type under its name (`Store.Memo({...})`), and the store's own operations. */
export const Store = Object.freeze({ ...models, sterilize, removeTmpsArray, removeTmpsProps, killSession, endOf });
