import type { OutgoingHttpHeaders } from 'node:http';
import type { Data, declarations, TypeName } from '../../src/models';
import type { ServerSettings } from '../settings';
import type { Requirement, User } from './access';
import type { Database, Schema } from './database';
import type { Exchange } from './http';

/** One subject of the server, in one file: its tables, its demonstration data and the record types that it answers. */
export interface Feature extends Schema {
  handlers?: Handler[];
  /** Runs before every request for a record, to do what has fallen due since the last. The server has no timers. */
  beforeRequest?: (db: Database) => void;
  /** Runs every post, inside its transaction, and gives its answer. */
  aroundPost?: (visit: Visit, post: () => unknown) => unknown;
  /** Addresses that carry files in place of records. Nobody checks their caller for them. */
  routes?: Route[];
}

export interface Route {
  method: 'GET' | 'POST';
  path: RegExp;
  serve(exchange: Exchange): Promise<void> | void;
}

/** What a handler that requires nothing works with. */
export interface Visit {
  db: Database;
  settings: ServerSettings;
  user?: User;
  /** Sent with the answer. */
  headers: OutgoingHttpHeaders;
}

/** What every other handler works with. The user and the practice come from the cookie, never from the record. */
export interface Context extends Visit {
  user: User;
  practiceId: number;
}

/** All that a look-up within one practice needs. */
export type Caller = Pick<Context, 'db' | 'practiceId'>;

export interface Handler {
  method: 'GET' | 'POST';
  type: TypeName;
  requires: Requirement;
  answer(record: object, context: Visit): unknown;
}

type AnswerType<N extends TypeName> = (typeof declarations)[N] extends {
  meta: { returnType: infer A extends TypeName };
}
  ? A
  : N;

export type Answered<N extends TypeName> = Data<AnswerType<N>>;

function handlerOf(method: Handler['method']) {
  return <N extends TypeName, const R extends Requirement>(
    type: N,
    requires: R,
    answer: (
      record: Data<N>,
      context: R extends 'nothing' ? Visit : Context,
      // biome-ignore lint/suspicious/noConfusingVoidType: most posts have nothing to say, and so need no return
    ) => NoInfer<Answered<N> | Answered<N>[] | void>,
  ): Handler => ({ method, type, requires, answer });
}

/** Answers the reads of a record type. */
export const onGet = handlerOf('GET');

/** Answers the writes of a record type, inside one transaction: throwing a `Refusal` undoes all that it wrote. */
export const onPost = handlerOf('POST');
