/** Amounts, cents and money texts: rounding, pricing, sums and allocation. */
export * from './allocation';
export * from './pricing';
export * from './rounding';
export * from './totals';
