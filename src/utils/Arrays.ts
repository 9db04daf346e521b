/** A member's name with every `From` in it replaced by `To`. */
type RenamedAll<Name, From extends string, To extends string> = Name extends `${infer Head}${From}${infer Tail}`
  ? `${Head}${To}${RenamedAll<Tail, From, To> & string}`
  : Name;

/**
 * A new object with the same values, every match of the pattern in their names replaced.
 * The pattern is a regular expression, but the result's type is right only for a plain word such as "bill".
 */
export function theOldSwitchARoo<From extends string, To extends string, T extends object>(
  pattern: From,
  replacement: To,
  source: T,
): { [Name in keyof T as RenamedAll<Name, From, To>]: T[Name] };
export function theOldSwitchARoo(pattern: string, replacement: string, source: object): object {
  const expression = new RegExp(pattern, 'g');
  return Object.fromEntries(
    Object.entries(source).map(([name, value]) => [name.replace(expression, replacement), value]),
  );
}

/** Whether some element has the probe's value in the field: the same type and the same value. */
export function amInThere<T, K extends keyof T>(
  list: readonly T[] | null | undefined,
  probe: NoInfer<Pick<T, K>>,
  field: K,
): boolean {
  return list?.some((item) => item[field] === probe[field]) ?? false;
}

export function amInThereFlat<T>(value: T, list: readonly T[] | null | undefined): boolean {
  return list?.includes(value) ?? false;
}

/** A new list without the elements whose field, read as a whole number, matches one of those to remove. */
export function removeMatchingItem<T, K extends keyof T>(
  toRemove: readonly NoInfer<{ [Field in K]?: unknown }>[],
  list: readonly T[],
  field: K,
): T[] {
  const removed = toRemove.map((item) => wholeNumber(item[field]));
  return list.filter((item) => !removed.some((number) => number === wholeNumber(item[field])));
}

/** The position of the first element whose field, read as a whole number, is the probe's. Mind that it may be 0. */
export function findMatchingItemKey<T, K extends keyof T>(
  list: readonly T[],
  probe: NoInfer<{ [Field in K]?: unknown }>,
  field: K,
): number | undefined {
  const wanted = wholeNumber(probe[field]);
  const position = list.findIndex((item) => wholeNumber(item[field]) === wanted);
  return position < 0 ? undefined : position;
}

/** Without leading digits this is NaN, which `===` matches with nothing. `includes` and sets would match two of them. */
function wholeNumber(value: unknown): number {
  return Number.parseInt(String(value), 10);
}
