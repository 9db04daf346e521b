/*
 * Answers what a scheme or a patient still owes, and turns a posted payment into a booking in the
 * ledger. For a payment, storePayment checks the reference, date and method, converts the amounts
 * to cents, and leaves the rest of the judging and the booking to bookPayment. It takes a clerk
 * rather than a request's context, so it can be called outside the handler too.
 */
import type { Data } from '../../src/models';
import { fromCents, inCents } from '../../src/models/money/rounding';
import { billsInScope } from '../bills/storedBills';
import { isDay } from '../frame/checks';
import { type Feature, onGet, onPost } from '../frame/feature';
import { Refusal } from '../frame/http';
import { type Clerk, clerkOf } from '../ledger/documents';
import { bookPayment } from '../ledger/money';
import { billOf, storedLinesOf } from '../ledger/shapes';
import { locationIdOf } from '../practice/places';

/** Says what is outstanding, and takes payments. */
export const paymentCapture: Feature = {
  handlers: [
    onGet('Liable', 'edition', (query, context) => {
      // At any other level the bill's uuid is ignored, even if it was sent, and the account sets
      // the scope.
      const billUuid = query.liable_level === 1 ? query.liable_bill_uuid : undefined;
      const scope = { billUuid, account: query.liable_account_uuid, end: query.liable_end_date };
      const side = query.liable_type === 1 ? 'scheme' : 'patient';
      const bills = scope.billUuid || scope.account ? billsInScope(context, scope) : [];
      // Only a balance of exactly zero is dropped, so a bill with a negative one stays in the
      // list.
      const liable_response = bills
        .filter(({ figures }) => figures.open[side] !== 0)
        .map((bill) => ({ ...billOf(context.db, bill), bill_item: storedLinesOf(context.db, bill) }));
      return { liable_response };
    }),

    onPost('PayNew', ['Payment', 'ADD'], (payment, context) => storePayment(clerkOf(context), payment)),
  ],
};

/** Books the payment, and gives the answer to its post. No refusal holds a dash: a bulk run cuts its texts there. */
export function storePayment(clerk: Clerk, payment: Data<'PayNew'>): Data<'PayNew'> {
  const { pay_meta_pay_uuid = '', pay_meta_dos: dated = '', pay_meta_method: method } = payment.pay_new_pay_meta ?? {};
  // The trimmed reference is the one that is booked, so 'R1 ' and 'R1' count as the same.
  const reference = pay_meta_pay_uuid.trim();
  if (!reference || !isDay(dated) || !method)
    throw new Refusal(422, 'A payment needs a reference, a date and a method.');

  const lines = (payment.pay_new_allocate ?? []).map((line) => ({
    lineId: Number(line.pay_item_id),
    seen: { scheme: inCents(line.pay_item_scheme_liable), patient: inCents(line.pay_item_patient_liable) },
    paid: inCents(line.pay_item_total),
    journal: inCents(line.pay_item_total_journal),
  }));
  const total = inCents(payment.pay_new_pay?.pay_total);
  // The scheme and the location are looked up while the arguments are built, so a refusal from
  // either comes before anything is booked.
  const pay_new_id = bookPayment(clerk, {
    dated,
    reference,
    method,
    lines,
    total,
    schemeId: payingSchemeOf(clerk, payment),
    locationId: locationIdOf(clerk, payment.pay_new_location_id),
    journalType: payment.pay_new_journal_type,
  });
  // Nothing can be left unallocated, since a total that differs from the sum of its lines is
  // refused.
  return { pay_new_id, pay_new_pay: { pay_total: fromCents(total), pay_unallocated: 0 } };
}

function payingSchemeOf({ db }: Clerk, payment: Data<'PayNew'>): number | undefined {
  // For other payment types, a scheme sent along is ignored.
  if (payment.pay_new_type?.pay_type_id !== 1) return undefined;
  const id = db
    .prepare<unknown[], number>('SELECT medical_scheme_admin_id FROM scheme_admins WHERE medical_scheme_admin_id = ?')
    .pluck()
    .get(payment.pay_new_medical_scheme?.medical_scheme_admin?.medical_scheme_admin_id);
  // A missing id and an unknown one both find no row and end here.
  if (!id) throw new Refusal(422, 'A remittance needs the scheme that paid. Choose it, and allocate again.');
  return id;
}
