/** The demonstration's price rules. Prices are kept in cents and answered in rand. */
import { fromCents } from '../../src/models/money/rounding';
import type { Context } from '../frame/feature';
import { unlessNull } from './catalogue';
import { newestAdjustment } from './tariffAdjustments';

const LOWEST_SCHEME_PERCENT = 90;
const EARLIER_YEAR_PERCENT = 95;
const RETAIL_PERCENT = 130;

const percentOf = (cents: number, percent: number) => Math.round((cents * percent) / 100);

export interface Rate {
  /** The scheme's pricing number; none for a private bill. */
  scheme?: string;
  isEarlierYear?: boolean;
  /** The percentage that the practice adds to that scheme's price; negative for what it takes off. */
  adjustment: number;
}

/** What decides a tariff price for the caller's practice, in a search as in a template. */
export function rateFor(context: Context, number: string | undefined, isEarlierYear?: boolean): Rate {
  const scheme = unlessNull(number) || undefined;
  return { scheme, isEarlierYear, adjustment: scheme ? newestAdjustment(context, scheme) : 0 };
}

/**
 * A procedure or a lab code. A scheme pays 90 % of the private price, and one percent more for each unit of the last
 * digit of its number: 97 % for number 1207. Any earlier year's price is 95 % of this year's. The practice's
 * adjustment comes last.
 */
export function tariffPrice(privateCents: number, { scheme, isEarlierYear, adjustment }: Rate): number {
  const percent = scheme ? LOWEST_SCHEME_PERCENT + (Number(scheme.at(-1)) || 0) : 100;
  const thisYear = percentOf(privateCents, percent);
  const tariff = isEarlierYear ? percentOf(thisYear, EARLIER_YEAR_PERCENT) : thisYear;
  return fromCents(percentOf(tariff, 100 + adjustment));
}

/** A medicine or a material sells at its cost and 30 %, whoever pays. */
export function retailPrice(costCents: number): number {
  return fromCents(percentOf(costCents, RETAIL_PERCENT));
}
