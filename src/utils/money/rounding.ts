/** The rules of rounding, which the local server shares, and the money text. */
import { config } from '../../config';
import { type Amount, fromCents, sortOutRounding } from '../../models/money/rounding';

export * from '../../models/money/rounding';

/** Money as users see it: "R12.50", "R-3.10". */
export function money(amount: Amount): string {
  return config.APP_CURRENCY + sortOutRounding(amount);
}

/** The older name of `money`. */
export const sortOutCurrencyRounding = money;

/** The money text of a sum that was kept in cents. */
export function moneyOfCents(cents: number): string {
  return money(fromCents(cents));
}
