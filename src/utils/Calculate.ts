import type { Amount } from './money';

/** By these names they are known beyond this code, which imports them from `money/`. */
export * from './money';

/** In centimetres. Nobody is shorter, so a lesser height was given in metres. */
export const LEAST_HEIGHT = 10;

/** From whole kilograms and whole centimetres, to the nearest whole number. 0 when either is missing or impossible. */
export function calculateBmi(weight: Amount, height: Amount): number {
  const kilograms = Number.parseInt(String(weight), 10);
  const centimetres = Number.parseInt(String(height), 10);
  // Whole numbers up to the one division, so that an exact half is one and goes up.
  return kilograms && centimetres >= LEAST_HEIGHT ? Math.round((kilograms * 100 ** 2) / centimetres ** 2) : 0;
}

export function isMultipleOfThing(a: number, b: number): boolean {
  return a % b === 0;
}
