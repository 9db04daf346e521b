/** Prices lines that have no amounts, as a search for each one's code would. */

import type { Data } from '../../src/models';
import { addedLineCost } from '../../src/models/codes/addedLines';
import { fromCents, roundToCents, toNumber } from '../../src/models/money/rounding';
import type { Database } from '../frame/database';
import { Refusal } from '../frame/http';
import { type Rate, retailPrice, tariffPrice } from './prices';
import { EXCLUDED_CODES } from './specialCodes';

type Line = Data<'BillItem'>;

const TIMED_CODES = ['0011', '0036', '1211'] as const;
const OWN_ROOMS = '0004';

function centsOf(db: Database, sql: string, { bill_item_code: code = '' }: Line): number {
  const cents = db.prepare<[string], number>(sql).pluck().get(code);
  if (cents === undefined) throw new Refusal(422, `The code ${code} has no price.`);
  return cents;
}

/** Before any modifier of the line's own, and without saying who pays: the bill decides both. */
function atPrice(line: Line, cost: number, retail = cost): Line {
  const total = roundToCents(retail * (toNumber(line.bill_item_qty) || 1));
  return { ...line, bill_item_cost: cost, bill_item_retail: retail, bill_item_value: retail, bill_item_total: total };
}

export function priceProducts(db: Database, kind: 'medicine' | 'material', lines: Line[] = []): Line[] {
  return lines.map((line) => {
    const cents = centsOf(db, `SELECT cost_cents FROM ${kind}s WHERE ${kind}_code = ?`, line);
    return atPrice(line, fromCents(cents), retailPrice(cents));
  });
}

/**
 * A line that a modifier added is priced by that modifier's rule: by its time, or as the procedures beside it and the
 * timed lines added before it.
 */
export function priceProcedures(db: Database, rate: Rate, lines: Line[] = []): Line[] {
  const unitCostOf = (line: Line) =>
    tariffPrice(centsOf(db, 'SELECT private_cents FROM procedures WHERE procedure_code = ?', line), rate);

  function costOf(line: Line, position: number): number {
    const { bill_item_code: code, bill_item_modifier: modifier } = line;
    if (!modifier?.modifier_is_exclusion) return unitCostOf(line);
    if (code === OWN_ROOMS) {
      const counts = ({ bill_item_code: other = '' }: Line, at: number) =>
        !EXCLUDED_CODES.includes(other) || (at < position && TIMED_CODES.some((timed) => timed === other));
      return roundToCents(lines.reduce((sum, other, at) => sum + (counts(other, at) ? costOf(other, at) : 0), 0));
    }
    const timed = TIMED_CODES.find((timedCode) => timedCode === code);
    return timed ? addedLineCost(timed, unitCostOf(line), modifier) : unitCostOf(line);
  }
  return lines.map((line, position) => atPrice(line, costOf(line, position)));
}
