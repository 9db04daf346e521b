/** What follows from the name of a search type: "LabCode" has `LabCodeSearch` and the fields `lab_code_search_...`. */
import { type Callback, models, type TypeName } from '../../models';
import { fieldPrefix } from '../../models/record';
import { findOperation, isControllerName, newController } from '../../utils';

type TypeOf<Name> = Name extends `${infer Type}Search` ? Type : never;

/** Accounts are searched through the generic form. */
export type SearchType = Exclude<TypeOf<TypeName>, '' | 'Account'>;

/** A search record or a result row, whose fields are known only by the type's name. */
export type Fields = Record<string, unknown>;

export interface TableOptions {
  skipPricing?: boolean;
  skipCb?: boolean;
  remove?: boolean;
  append?: boolean;
}

/** A list's answer: the row that was picked, or the position of the one that was taken off. */
export type TableCallback<Row> = (error: null, picked: Row | number, action?: string, id?: string) => void;

/** Lab codes come as procedure rows. */
const rowType = (type: SearchType) => (type === 'LabCode' ? 'Procedure' : type);

function operation(name: string, member: string): (...args: unknown[]) => unknown {
  const found = findOperation(name, member);
  if (!found) throw new Error(`No operation is named ${name}.${member}`);
  return found;
}

export const searchField = (type: SearchType, name: string): string => `${fieldPrefix(type)}_search_${name}`;

export const emptySearch = (type: SearchType): Fields => models[`${type}Search`]();

export function criteriaFields(type: SearchType): string[] {
  return Object.keys(emptySearch(type)).filter((name) => name !== 'meta' && !name.includes('result'));
}

export const rowId = (type: SearchType, row: Fields): number => Number(row[`${fieldPrefix(rowType(type))}_id`]);

export function requestRows<Row>(type: SearchType, search: Fields, cb: Callback<Row[]>): void {
  operation(`${type}Search`, `handle${type}SearchReq`)(search, cb);
}

/** The search of a live search box, which itself says how it ends. */
export function requestLiveRows(type: SearchType, search: Fields, cb: Callback<Fields[]>): void {
  const onAnswer: Callback<Record<string, Fields[]>> = (error, answer) =>
    cb(error, answer?.[searchField(type, 'results')] ?? null);
  operation(`${type}Search`, `get${type}Search`)(Object.assign(emptySearch(type), search), onAnswer);
}

/** Draws the rows with a new list controller of the type. */
export function drawRows<Row>(
  type: SearchType,
  { rows, ...options }: TableOptions & { el: HTMLElement; rows: Row[] },
  cb: TableCallback<Row>,
): void {
  const list = `${rowType(type)}List`;
  if (isControllerName(list)) newController(list);
  operation(list, 'setViewTable')({ ...options, [`${rowType(type).toLowerCase()}ListResults`]: rows }, cb);
}
