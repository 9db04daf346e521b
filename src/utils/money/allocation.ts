/** The split of a payment and a journal, which the local server shares, on the fields of a line. */
import { type Allocation, allocate } from '../../models/money/allocation';
import { type Prefixed, readField, writeFields } from './prefixed';

export type AllocationLine<P extends string> = Partial<
  Prefixed<P, 'scheme_liable' | 'patient_liable' | 'total' | 'total_journal'> &
    Prefixed<`tmp_${P}`, 'scheme_liable' | 'patient_liable'>
>;

/**
 * Sets the line's remaining shares (`tmp_…`). With `paidField` the allocation starts afresh from the line's own shares;
 * without, it goes on from the remaining ones. Only an `isPrivate` of exactly false makes it a scheme's payment.
 */
export function calculatePaying<P extends string, L extends AllocationLine<P>>(
  prefix: P,
  paidField: 'total' | '' | null | undefined,
  line: L,
  isPrivate?: boolean | null,
  journalField?: 'total_journal' | null,
): L & AllocationLine<P> {
  const own = (name: string) => readField(line, prefix, name);
  const share = (name: string) => (paidField ? own(name) : readField(line, `tmp_${prefix}`, name) || own(name));
  const open: Allocation = {
    scheme: share('scheme_liable'),
    patient: share('patient_liable'),
    paid: paidField ? (own(paidField) ?? 0) : undefined,
    journal: journalField && own(journalField),
  };
  const rest = allocate(open, isPrivate === false ? 'scheme' : 'patient');
  writeFields(line, `tmp_${prefix}`, { scheme_liable: rest.scheme, patient_liable: rest.patient });
  if (rest.paid !== open.paid) writeFields(line, prefix, { total: rest.paid });
  if (rest.journal !== open.journal) writeFields(line, prefix, { total_journal: rest.journal });
  return line;
}
