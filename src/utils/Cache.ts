/** The values of an object or a list as a new list. The values themselves are shared, not copied. */
export function handleUpsetCache<T>(cache: Readonly<Record<string, T>> | readonly T[] | null | undefined): T[] {
  return Object.values(cache ?? {});
}
