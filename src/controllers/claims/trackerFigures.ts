/** The sums behind the tracker's summaries and its pie. */

import type { ByDayAndType, ClaimsOfDay, LiableOfType } from '../../models/claims/tracker';
import { sumOf } from '../../models/groups';
import { inCents, toNumber } from '../../utils/money';

export function totalsOfDays(days: readonly ClaimsOfDay[]) {
  return {
    claims: sumOf(days, (day) => toNumber(day.report_claims_totals_total)),
    schemeCents: sumOf(days, (day) => inCents(day.report_claims_totals_medical_aid_liable)),
    patientCents: sumOf(days, (day) => inCents(day.report_claims_totals_patient_liable)),
  };
}

/** The types stand in the order in which they first appear. A day without claims may be null, and so may a type. */
function sumByType<T>(days: Partial<ByDayAndType<T>>, figureOf: (entry: T) => number): [type: string, sum: number][] {
  const sums = new Map<string, number>();
  for (const [type, entry] of Object.values(days).flatMap((types) => Object.entries(types ?? {}))) {
    if (entry !== null) sums.set(type, (sums.get(type) ?? 0) + figureOf(entry));
  }
  return [...sums];
}

export const claimsByType = (days: ByDayAndType<number>) => sumByType(days, toNumber);

export const liableCentsByType = (days: ByDayAndType<LiableOfType>) =>
  sumByType(days, (entry) => inCents(entry.report_claims_types_totals_total_medical_aid_liable));

/** "Consultation - Medicine" reads "Consultation with Medicine". */
export const typeLabel = (type: string): string => type.replaceAll('-', 'with');
