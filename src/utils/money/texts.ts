/** Money as tables and headings bind it. */

import { shownIf } from '../Viewmodel';
import { type Amount, money, toNumber } from './rounding';

/** Each amount as a money text, under the same name. */
export function moneyTexts(amounts: Record<string, Amount>): Record<string, string> {
  return Object.fromEntries(Object.entries(amounts).map(([name, amount]) => [name, money(amount)]));
}

/** Hides an amount under one rand. */
export const shownFromOne = (amount: Amount): string => shownIf(Math.trunc(toNumber(amount)));
