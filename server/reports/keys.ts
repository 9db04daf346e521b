/** Which documents a report holds, and the keys by which it then asks for them. Deleted and reversed ones have none. */

import type { Id } from '../../src/models';
import { allOf, inPeriod } from '../frame/conditions';
import type { Caller } from '../frame/feature';
import { Refusal } from '../frame/http';
import { PAGE_SIZE } from '../frame/paging';

/** Each member keeps the bills that have one of its ids, and of any other document the lines on those bills. */
const NARROWINGS = {
  accounts: 'account_id IN %',
  people: 'person_id IN %',
  /** 0 stands for a bill that names none of the practice's doctors. */
  doctors: 'ifnull(practice_contact_id, 0) IN %',
  /** What was captured without a location would otherwise be in no report while one is chosen. */
  locations: '(bills.pos_id IN % OR bills.pos_id IS NULL)',
  /** Administrators; 0 stands for a private bill. */
  schemes: `ifnull(cover ->> '$.membership.medical_scheme_admin_id', 0) + 0 IN %`,
};

/** A member that is missing, or names nothing, narrows nothing. */
export type Scope = { [name in keyof typeof NARROWINGS]?: Id | Id[] };

export const PREFIXES = { bill: 'BIL', payment: 'PAY', journal: 'JNL', remittance: 'ERA' } as const;

export type Kind = keyof typeof PREFIXES;

export interface Selection {
  scope?: Scope;
  /** Both days belong to the period. */
  start?: string;
  end?: string;
  /** The period is one of dates of service, or of payment, not of capture. */
  byOwnDate?: boolean;
  /** Only what has a line on a bill that is not settled. */
  outstanding?: boolean;
  /** Only claims, or only what a scheme paid; with false, only the private ones. */
  ofScheme?: boolean;
}

/** The scope as `[name, ids]`. An id that is no number matches nothing. */
function membersOf(scope: Scope = {}): [name: string, ids: number[]][] {
  const members = Object.entries(scope).map(([name, ids]): [string, number[]] => [
    name,
    [ids ?? []].flat().map(Number),
  ]);
  return members.filter(([, ids]) => ids.length > 0);
}

/** A condition on the view `bills`, and its parameters. */
export function scopeCondition(scope?: Scope) {
  const parameters = Object.fromEntries(membersOf(scope).map(([name, ids]) => [name, JSON.stringify(ids)]));
  const conditions = Object.entries(NARROWINGS)
    .filter(([name]) => parameters[name])
    .map(([name, condition]) => condition.replace('%', `(SELECT value FROM json_each(@${name}))`));
  return { condition: allOf(conditions), parameters };
}

const IS_OPEN =
  '(SELECT sum(scheme_cents + patient_cents) FROM counted_entries AS own WHERE own.bill_id = bills.bill_id) <> 0';

/** The uuids of the practice's documents of one kind, in the order of their capture. */
export function uuidsOf({ db, practiceId }: Caller, kind: Kind, selection: Selection): string[] {
  const { start, end, byOwnDate, outstanding, ofScheme } = selection;
  const { condition, parameters } = scopeCondition(selection.scope);
  const date = byOwnDate ? 'entry.dated' : 'entry.captured';
  const conditions = [
    condition,
    inPeriod(date, selection),
    outstanding && IS_OPEN,
    ofScheme !== undefined && `(${kind === 'bill' ? 'cover' : 'paying_scheme_id'} IS NOT NULL) = ${ofScheme}`,
  ];
  const sql = `SELECT entry.document_uuid FROM counted_entries AS entry JOIN bills USING (bill_id)
    WHERE entry.practice_id = @practiceId AND kind = @kind AND ${allOf(conditions)}
    GROUP BY entry.document_id ORDER BY entry.captured, entry.document_id`;
  return db
    .prepare<object, string>(sql)
    .pluck()
    .all({ ...parameters, practiceId, kind, start, end });
}

/** As "PAY3fa85f64;accounts=7;people=21.22": a batch carries nothing else, so a key repeats the scope. */
export function keysOf(caller: Caller, kind: Kind, selection: Selection): string[] {
  const members = kind === 'bill' ? [] : membersOf(selection.scope);
  const ending = members.map(([name, ids]) => `;${name}=${ids.join('.')}`).join('');
  return uuidsOf(caller, kind, selection).map((uuid) => PREFIXES[kind] + uuid + ending);
}

export interface Key {
  kind: Kind;
  uuid: string;
  scope: Scope;
}

/** Refuses a key of another kind than the report holds. */
export function readKey(key: string, kinds: readonly Kind[]): Key {
  const [name = '', ...members] = key.split(';');
  const kind = kinds.find((candidate) => name.startsWith(PREFIXES[candidate]));
  if (!kind) throw new Refusal(400, 'This report has no such key.');
  const scope = members.map((member) => member.split('=')).map(([word, ids = '']) => [word, ids.split('.')]);
  return { kind, uuid: name.slice(PREFIXES[kind].length), scope: Object.fromEntries(scope) };
}

/** The keys that a request's context field asks for. Nothing for the opening request, which asks for the list of them. */
export function batchOf(context: string[] | true | 'true' = []): string[] | undefined {
  if (!Array.isArray(context) || context[0] === 'true') return undefined;
  if (context.length > PAGE_SIZE) throw new Refusal(400, `A batch holds at most ${PAGE_SIZE} keys.`);
  return context;
}

/** The context field of an opening answer, for a report that can say that nothing matched. */
export const keysOrNoData = (keys: string[]): string[] | true => (keys.length > 0 ? keys : true);
