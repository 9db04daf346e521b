/** An account's reference is its code, after a location's id and "@" if it has a location. Users see the code alone. */
export function withoutLocation(reference: string | undefined): string | undefined {
  return reference?.split('@')[1] ?? reference;
}
