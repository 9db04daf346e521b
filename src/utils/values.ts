/** Flags and ids come from the server as they are, or as texts. */

export const isTrue = (flag: unknown): boolean => String(flag) === 'true';

/** Not the opposite of `isTrue`: a flag that is missing is neither. */
export const isFalse = (flag: unknown): boolean => String(flag) === 'false';

/** An id that is missing matches nothing. */
export const isSameId = (a: unknown, b: unknown): boolean =>
  Number.parseInt(String(a), 10) === Number.parseInt(String(b), 10);
