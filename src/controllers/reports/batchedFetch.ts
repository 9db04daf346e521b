/** How a report gathers its rows: an opening answer lists their keys, and they are asked for ten at a time. */

import { config } from '../../config';
import type { Callback } from '../../models';
import { isTrue } from '../../utils';
import type { ReportRun } from './reportRun';

const FOREIGN_ROW = 'invalid token';

/** The context field of an opening answer. */
type Context = readonly string[] | true | 'true' | undefined;

export interface Batches<Answer, Row> {
  context: Context;
  send(keys: string[], cb: Callback<Answer>): void;
  rowsOf(answer: Answer): Row[];
  /**
   * What tells a row from all others: one that comes again is dropped, but not one without any. It is the row's key,
   * unless given.
   */
  identityOf?(row: Row): unknown;
  /** The row is one of several with its identity, which all count as long as they come in one answer. */
  isPart?(row: Row): boolean;
  /**
   * For rows that can be told by their key. An answer with a row that was not listed then fails, and keys that did not
   * come back are asked for again.
   */
  keyOf?(row: Row): string;
  /** Which keys the progress counts. Only with `keyOf` can it count those received. */
  progress?: 'sent' | 'received' | 'none';
  /** Gets each new row once. */
  merge(rows: Row[]): void;
  /** Draws all rows merged so far, and prints when they are complete. It is not called after every answer. */
  draw(isFinal: boolean): void;
}

/** The answer by which most reports say that nothing matched. */
export const isNoData = (context: Context): context is true | 'true' => isTrue(context);

/** Without keys, one empty batch is sent. A round of asking for missing keys that brings no row gives up. */
export function fetchBatches<Answer, Row>(run: ReportRun, batches: Batches<Answer, Row>): void {
  const { context, keyOf, identityOf = keyOf, isPart, progress = 'sent' } = batches;
  const listed = new Set(isNoData(context) ? [] : Object.values(context ?? []).filter(Boolean));
  const received = new Set<string>();
  const merged = new Set<unknown>();
  let queue = [...listed];
  let taken = 0;
  let rowCount = 0;
  let rowsBeforeRound: number | undefined;

  const faultOf = (answer: Answer) =>
    keyOf && batches.rowsOf(answer).some((row) => !listed.has(keyOf(row))) ? FOREIGN_ROW : undefined;

  function sendBatch(): void {
    const keys = queue.slice(taken, taken + config.MAX_DATA);
    taken += keys.length;
    run.ask((cb) => batches.send(keys, cb), take, faultOf);
  }

  function newRowsOf(answer: Answer): Row[] {
    const here = new Set<unknown>();
    const rows = batches.rowsOf(answer).filter((row) => {
      const identity = identityOf?.(row) ?? row;
      const isRepeat = merged.has(identity) || (here.has(identity) && !isPart?.(row));
      here.add(identity);
      return !isRepeat;
    });
    for (const identity of here) merged.add(identity);
    return rows;
  }

  function nextStep(): 'send' | 'finish' | 'give up' {
    if (taken < queue.length) return 'send';
    if (!keyOf || received.size === listed.size) return 'finish';
    if (rowCount === rowsBeforeRound) return 'give up';
    queue = [...listed].filter((key) => !received.has(key));
    taken = 0;
    rowsBeforeRound = rowCount;
    return 'send';
  }

  function take(answer: Answer): void {
    const rows = newRowsOf(answer);
    rowCount += rows.length;
    if (keyOf) for (const row of rows) received.add(keyOf(row));
    // The server works on the next batch while this one is drawn.
    const step = nextStep();
    if (step === 'send') sendBatch();
    const count = progress === 'received' ? received.size : listed.size - (queue.length - taken);
    if (progress !== 'none') run.setProgress(count, listed.size);
    batches.merge(rows);
    if (step !== 'send' || run.isDrawingDue(rowCount)) batches.draw(step === 'finish');
    if (step === 'give up') run.giveUp();
  }

  sendBatch();
}
