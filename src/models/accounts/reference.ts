/** An account's reference is its code, after a location's id and "@" if it has a location. Users see the code alone. */
export function withoutLocation(reference: string | undefined): string | undefined {
  return reference?.split('@')[1] ?? reference;
}

export function locationOf(reference: string | undefined): string | undefined {
  return reference?.includes('@') ? reference.split('@')[0] : undefined;
}

/** Codes repeat at other locations. Alone, they decide only where one of the two names no location. */
export function isSameAccount(one: string | undefined, other: string | undefined): boolean {
  if (locationOf(one) && locationOf(other)) return one === other;
  return withoutLocation(one) === withoutLocation(other);
}

/** The reference that the account has at the location. Without one, the reference stays as it is. */
export function atLocation(reference: string | undefined, locationId: string | number | undefined): string | undefined {
  return locationId === undefined ? reference : `${locationId}@${withoutLocation(reference)}`;
}
