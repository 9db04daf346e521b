/** An account's reference is its code, after a location's id and "@" if it has a location. Users see the code alone. */
export function withoutLocation(reference: string | undefined): string | undefined {
  return reference?.split('@')[1] ?? reference;
}

export function locationOf(reference: string | undefined): string | undefined {
  return reference?.includes('@') ? reference.split('@')[0] : undefined;
}

/**
 * Which of the references names the account. An account that has moved may still be named as it was: then its code
 * decides, but codes repeat at other locations, and it must not be taken for another account's.
 */
export function referenceAmong(references: readonly (string | undefined)[], account: string | undefined) {
  const sameCode = [...new Set(references)].filter((one) => withoutLocation(one) === withoutLocation(account));
  const exact = sameCode.find((one) => one === account) ?? sameCode.find((one) => !locationOf(one));
  return exact ?? (sameCode.length === 1 ? sameCode[0] : undefined);
}

/** The reference that the account has at the location. Without one, the reference stays as it is. */
export function atLocation(reference: string | undefined, locationId: string | number | undefined): string | undefined {
  return locationId === undefined ? reference : `${locationId}@${withoutLocation(reference)}`;
}
