/** The rules of rounding, which the local server shares, and the money text. */
import { config } from '../../config';
import { type Amount, sortOutRounding } from '../../models/money/rounding';

export * from '../../models/money/rounding';

/** Money as users see it: "R12.50", "R-3.10". */
export function sortOutCurrencyRounding(amount: Amount): string {
  return config.APP_CURRENCY + sortOutRounding(amount);
}
