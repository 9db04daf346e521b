/** The one road between the client and its data: `get` and `set` of every record, to the server or the tab's storage. */
import { config } from '../config';
import { type Callback, type Data, models, type TypeName } from '../models';
import { type Descriptor, fieldPrefix, recordPrototype } from '../models/record';
import { ajaxGet, ajaxPost, encodeForm, encodeQuery, type Outcome, send } from './http';
import { boundedLog, readEntry } from './tabStorage';

export const DUPLICATE_REQUEST = 'duplicate server request';
const NO_PERSISTENCE = 'error - no persist on model def';

/** Writes that may repeat. Keeping the first two out of the log also keeps passwords out of the tab's storage. */
const UNLOGGED_TYPES = ['Login', 'PasswordEdit', 'Session', 'Error', 'BillTemplatePrice'];

interface LoggedWrite {
  request_type: string;
  request_timestamp: string;
  request_post: string;
}

const writeLog = boundedLog<LoggedWrite>('Request', 'request_entrys', 5);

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
}

function deliver({ type, returnType = type }: Descriptor, outcome: Outcome, cb: Callback<object>): void {
  if ('error' in outcome) cb(outcome.error, null);
  else if (!outcome.value) cb(null, null);
  else if (!Array.isArray(outcome.value)) cb(null, build(returnType, outcome.value));
  else {
    const records = outcome.value.map((element) => build(returnType, element));
    cb(null, records);
  }
}

const isWrite = (type: string, post: string) => (entry: LoggedWrite) =>
  entry.request_type === type && entry.request_post === post;

/** Logs the attempt, and tells whether it repeats one of the last five. */
function _checkRequest(type: string, post: string): boolean {
  if (UNLOGGED_TYPES.includes(type)) return false;
  const entries = writeLog.read();
  writeLog.write([...entries, { request_type: type, request_timestamp: new Date().toISOString(), request_post: post }]);
  return entries.some(isWrite(type, post));
}

/** A write that the server refused was not processed, so it may be sent again at once. */
function forgetRequest(type: string, post: string): void {
  const entries = writeLog.read();
  const others = entries.filter((entry) => !isWrite(type, post)(entry));
  if (others.length < entries.length) writeLog.write(others);
}

function sessionField(type: string): object {
  const session = readEntry('Session');
  return session ? { [`${fieldPrefix(type)}_session`]: session } : {};
}

function readRemote(meta: Descriptor, fields: object, cb: Callback<object>): void {
  const query = encodeQuery(fields);
  const address = config.REST_SERVER_DATA_LOCATION + meta.type + (query && `?${query}`);
  send({ settings: ajaxGet, address }, (outcome) => deliver(meta, outcome, cb));
}

function writeRemote(meta: Descriptor, fields: object, cb: Callback<object>): void {
  const post = JSON.stringify(fields);
  if (_checkRequest(meta.type, post)) return cb(DUPLICATE_REQUEST, null);
  const address = config.REST_SERVER_DATA_LOCATION + meta.type;
  send({ settings: ajaxPost, address, body: encodeForm({ ...fields, ...sessionField(meta.type) }) }, (outcome) => {
    if ('error' in outcome && outcome.refused) forgetRequest(meta.type, post);
    deliver(meta, outcome, cb);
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
export const Store = Object.freeze({ ...models, sterilize, removeTmpsArray, removeTmpsProps, killSession });
