/*
 * Checks how much each side is offered to pay for a claim or a bill, and that the side chosen in
 * the dialog reaches the payment screen with its own amount. The table calls `offerFor` directly;
 * the last test goes through the controller, the privilege and the dialog.
 */
import { expect, test, vi } from 'vitest';
import { click, grant, storeSession, texts } from '../../test/page';
import { controller } from '../../utils';
import { type Offer, offerFor, type Shown } from './payOffer';

/**
 * The figures to fall back on when a claim has no lines. The scheme then owes 300, and the patient
 * 120.3 - 50.1 = 70.2, not the 70 of `bill_patient_liable`.
 */
const bill = {
  bill_type: { bill_type_id: 1 },
  bill_bill: { bill_uuid: 'b', bill_scheme_liable: 300, bill_patient_liable: 70 },
  bill_claim: { due_by_patient: 120.3, bill_paid_total_patient_liable: 50.1 },
  bill_account: { account_uuid: 'A1' },
  bill_medical_scheme: { medical_scheme_admin_id: 5, medical_scheme_admin: 'Marula' },
};
/**
 * Each pair is one line of the claim, with the scheme's amount first.
 */
const onClaim = (...lines: [scheme: number, patient: number][]): Shown => ({
  type: 'Claims',
  bill,
  claim: { claims_item: lines.map(([Claimed_amount, Pat_liable]) => ({ Claimed_amount, Pat_liable })) },
});
const onBill = (bill_type_id: number, bill_item_scheme_liable: number, bill_item_patient_liable: number): Shown => ({
  type: 'Bill',
  bill: { ...bill, bill_type: { bill_type_id }, bill_item: [{ bill_item_scheme_liable, bill_item_patient_liable }] },
});

// The first case needs rounding, since 0.1 + 0.2 is not exactly 0.3 in floating point, and its
// line of -9 must not lower the sum. In the third, the lines' 20 counts although the older row
// says that the patient owes 0.
test.each<[string, Shown, Offer]>([
  ['a claim that the scheme owes', onClaim([0.1, 0], [0.2, 0], [-9, -9]), { scheme: 0.3 }],
  ['a claim that both owe', onClaim([100, 70.2]), { scheme: 100, patient: 70.2 }],
  [
    'a claim that was answered after its row was read',
    { ...onClaim([100, 20]), bill: { ...bill, bill_claim: { due_by_patient: 0 } } },
    { scheme: 100, patient: 20 },
  ],
  ['a claim whose summary has no journals taken off', onClaim([100, 20.2]), { scheme: 100, patient: 20.2 }],
  ['a claim that the patient owes', onClaim([0, 20]), { patient: 20 }],
  ['a claim whose lines owe nothing', onClaim([0, 0]), { patient: 0 }],
  ['a claim with an empty list of lines', { type: 'Claims', bill, claim: { tmp_response_items: [] } }, { scheme: 300 }],
  ['a claim without lines', { type: 'Claims', bill }, { scheme: 300 }],
  [
    'a claim without lines that the scheme has paid',
    { ...onClaim(), bill: { ...bill, bill_bill: {} }, claim: { Claim_amount: 900 } },
    { patient: 70.2 },
  ],
  ['a private bill', onBill(2, 300, 70), { patient: 70 }],
  ['a scheme’s bill that both owe', onBill(1, 300, 70), { scheme: 300, patient: 70 }],
  ['a scheme’s bill that the patient owes', onBill(1, 0, 70), { patient: 70 }],
])('the offer for %s', (_, shown, offer) => {
  expect(offerFor(shown)).toEqual(offer);
});

test('the chosen side’s whole payment goes to the payment screen, for a user who may add one', () => {
  storeSession();
  // Only records the calls, so no screen is opened.
  const init = vi.spyOn(controller('App'), 'init').mockImplementation(() => {});
  controller('BillPay').handleSetViewQov(onClaim([100, 0]));
  expect(init).not.toHaveBeenCalled();

  // Granted only now, so that the call above shows that nothing starts without the privilege.
  grant('Payment', 'ADD');
  controller('BillPay').handleSetViewQov(onClaim([100, 70.2]));
  document.body.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }));
  expect([texts('dialog'), init.mock.calls]).toEqual([[], []]);

  // Escape has closed the dialog without a payment, so it has to be opened again. The scheme's 100
  // is then expected, not the 170.2 of both sides.
  controller('BillPay').handleSetViewQov(onClaim([100, 70.2]));
  click('Medical Scheme Remittance');
  expect(init.mock.calls).toMatchObject([
    [
      'Payment',
      {
        state: 'PaymentAdd',
        stateCtx: {
          payment_add_payment: {
            pay_new_pay: {
              pay_total: 100,
              pay_liable: { liable_type: 1, liable_bill_uuid: 'b', liable_account_uuid: 'A1' },
            },
            pay_new_pay_meta: { pay_meta_method: 'Electronic Payment' },
            pay_new_medical_scheme: { medical_scheme_admin: { medical_scheme_admin_id: 5 } },
          },
        },
      },
    ],
  ]);
});
