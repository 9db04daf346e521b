/** The one place where money is rounded, for the client and the local server alike. */

/** A number or a numeric text, as records carry money and quantities. */
export type Amount = number | string | null | undefined;

/** An empty amount, and a text that holds no number, count as 0. */
export function toNumber(amount: Amount): number {
  return Number(amount) || 0;
}

/**
 * Two decimals, no symbol. The exact stored value is rounded and halves go away from zero: 0.125 gives "0.13", while
 * 1.005, which is stored just below the half, gives "1.00". Less than half a cent has no sign.
 */
export function sortOutRounding(amount: Amount): string {
  const text = toNumber(amount).toFixed(2);
  return text === '-0.00' ? '0.00' : text;
}

export function roundToCents(amount: Amount): number {
  return toNumber(sortOutRounding(amount));
}

/** An amount as a number of whole cents, which can be summed and compared exactly. */
export function inCents(amount: Amount): number {
  return Math.round(roundToCents(amount) * 100);
}

export function fromCents(cents: number): number {
  return cents / 100;
}

/** Not rounded. Dividing first decides which way some half cents fall, so the order must stay. */
export function percentOf(value: Amount, percent: Amount): number {
  return (toNumber(value) / 100) * toNumber(percent);
}

/**
 * The VAT split: what an amount was before that percentage was added to it, or the part alone that was added, in whole
 * cents. No percentage is one of 0.
 */
export function percentChange(value: Amount, percent: Amount, partOnly = false): number {
  const rate = toNumber(percent);
  const part = roundToCents((toNumber(value) * rate) / (100 + rate));
  return partOnly ? part : toNumber(value) - part;
}
