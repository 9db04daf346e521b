/** The one reader of money and quantities as users type them. */

const DECIMAL = /^-?(\d{1,12}(\.\d*)?|\.\d+)$/;

interface DecimalOptions {
  /** Allows a minus. */
  negative?: boolean;
}

/** Digits with at most one point, between any blanks. Anything else, the empty text too, is no number: `undefined`. */
export function readDecimal(
  typed: string | number | null | undefined,
  { negative }: DecimalOptions = {},
): number | undefined {
  const text = String(typed ?? '').trim();
  if (!DECIMAL.test(text) || (text.startsWith('-') && !negative)) return undefined;
  return Number(text) || 0;
}
