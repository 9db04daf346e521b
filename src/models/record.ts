import { type Declaration, fieldsOf, type Values } from './fields';

/** How every operation answers: an error text or nothing, then the result or nothing; never both. */
export type Callback<T> = (error: string | null, result: T | null) => void;

export interface Descriptor {
  /** The type's name, which is also its endpoint and its key in the tab's storage. */
  type: string;
  persist: 'remote' | 'local';
  returnType?: string;
}

type Answer<D, A> = D extends { meta: { isList: true } } ? RecordOf<A>[] : RecordOf<A>;

/** A record of the declaration `D`, which the server answers with one of `A`, or with a list of them. */
export type RecordOf<D, A = D> = Values<D> & {
  meta: Descriptor;
  get(record: Values<D>, cb: Callback<Answer<D, A>>): void;
  set(record: Values<D>, cb: Callback<Answer<D, A>>): void;
};

/** A misspelt field in a literal does not compile. Nor does null, which a read would send as the text "null". */
export type RecordTypes<All> = {
  readonly [N in keyof All]: (
    source?: Values<All[N]> | null,
  ) => All[N] extends { meta: { returnType: infer A extends keyof All } } ? RecordOf<All[N], All[A]> : RecordOf<All[N]>;
};

/** How a type's field names begin: `BillNew` has `bill_new_total`, and carries the session as `bill_new_session`. */
export function fieldPrefix(type: string): string {
  return type.replace(/\B(?=[A-Z])/g, '_').toLowerCase();
}

/** What every record inherits. The store puts `get` and `set` here, so walking a record meets only its data. */
export const recordPrototype: object = {};

/** Turns declarations into record types: functions that copy the declared fields, in order, from any object. */
export function defineRecordTypes<All extends Record<string, Declaration>>(declarations: All): RecordTypes<All> {
  const types = Object.entries(declarations).map(([type, declaration]) => {
    const names = fieldsOf(declaration).map(([name]) => name);
    const { persist = 'remote', returnType } = declaration.meta ?? {};
    function build(source?: Record<string, unknown> | null): object {
      const record = Object.create(recordPrototype);
      record.meta = returnType ? { type, persist, returnType } : { type, persist };
      for (const name of names) record[name] = source?.[name];
      return record;
    }
    return [type, build];
  });
  return Object.freeze(Object.fromEntries(types));
}
