/*
 * Pins the totals shown under lists of bills, payments, remittances and their lines. Most cases
 * mix numbers, texts and missing amounts, which count as zero, and choose values for which
 * rounding too early or taking the wrong source would change the sum. Some totals are expected as
 * texts with two decimals and others as numbers, and the comparisons tell these apart.
 */
import { describe, expect, it } from 'vitest';
import * as totals from './totals';

it('sums the shares of all lists and rounds once', () => {
  const Bill = (): { bill_scheme_liable?: string } => ({});
  const item = { bill_item_scheme_liable: 10.005, bill_item_patient_liable: '1.50' };
  // The lists are an array, a missing one and an object. Rounding each 10.005 first would give two
  // equal amounts in cents, which cannot add up to 20.01.
  expect(totals.calculateLiableTotals(Bill, 'bill', [item], undefined, { first: item })).toEqual({
    bill_scheme_liable: '20.01',
    bill_patient_liable: '3.00',
  });
});

it('replaces the totals of a payment by those of its lines', () => {
  const lines = [
    { pay_item_total: 0.1, tmp_pay_item_scheme_liable: '5.00', tmp_pay_item_patient_liable: 0 },
    { pay_item_total: '0.20', tmp_pay_item_scheme_liable: 0, tmp_pay_item_patient_liable: '7.25' },
    { tmp_pay_item_scheme_liable: 1 },
  ];
  // The old 99 must be overwritten, not added to.
  const pay = { pay_total: 99 };
  totals.calculatePaymentTotals(pay, 'pay', lines);
  expect(pay).toEqual({ pay_total: 0.3, pay_scheme_liable: 6, pay_patient_liable: 7.25 });
});

it('counts remittance rows and the advices among them', () => {
  const rows = ['a', 'b', 'a'].map((era_uuid) => ({ era_uuid, era_total: '0.10' }));
  expect(totals.calculateEraTotals({}, 'era', rows)).toEqual({ era_total: 0.3, era_total_items: 3, era_total_era: 2 });
});

it('leaves negative response amounts out, except beside a positive one in the combined total', () => {
  const lines = [
    { gross_amount: 100, Claimed_amount: 90, Pat_liable: 10, EraAmount: 80, bill_item_pay_total: -5 },
    { gross_amount: -1, EraAmount: -3, bill_item_journal_total: 4 },
    { bill_item_pay_total: 2 },
  ];
  // The combined total takes -5 + 80 = 75 from the first line, nothing from the second, where
  // neither amount is positive, and 2 from the third: 77.
  expect(totals.calculateResItemTotals(lines)).toEqual({
    tmp_total_net_amount: '100.00',
    tmp_total_claimed_amount: '90.00',
    tmp_total_pat_liable: '10.00',
    tmp_total_era_amount: '80.00',
    tmp_total_pay_total: '2.00',
    tmp_total_journal_total: '4.00',
    tmp_total_pay_total_combined: '77.00',
  });
});

it('combines the payments of bill items with their journals', () => {
  const items = [
    { bill_item_total: '70', bill_item_scheme_liable: '60', bill_item_pay_total: '50', bill_item_journal_total: -20 },
    { bill_item_total: -9, bill_item_patient_liable: 10, bill_item_journal_total: '1' },
  ];
  // The journal of -20 is left out of the journal total but lowers the combined one: 50 - 20 from
  // the first item and 1 from the second make 31.
  expect(totals.calculateBillItemTotals(items)).toEqual({
    tmp_total_total: '70.00',
    tmp_total_scheme_liable: '60.00',
    tmp_total_patient_liable: '10.00',
    tmp_total_pay_total: '50.00',
    tmp_total_journal_total: '1.00',
    tmp_total_pay_total_combined: '31.00',
  });
});

describe('bill totals', () => {
  const bill_bill = { bill_total: '115.00', bill_scheme_liable: '100.00', bill_patient_liable: '15.00' };
  const claim = { claim_uuid: 'c', Gross_amount: 200, due_by_scheme: 150, due_by_patient: 50 };

  // A claim counts only if it has a `claim_uuid`. A negative scheme payment is ignored, so the
  // part-paid claim owes 150 - 100 = 50. Overpaying stops at zero for the scheme but gives the
  // patient a credit: 50 - 70 = -20. Money texts on the row go before both shares, even R0.00.
  it.each([
    ['no claim', { bill_claim: { Gross_amount: 1 } }, ['115.00', '100.00', '15.00']],
    ['a claim', { bill_claim: claim }, ['200.00', '150.00', '50.00']],
    [
      'a claim paid in part',
      { bill_claim: { ...claim, bill_paid_total_scheme_liable: -5, bill_era_total: 100 } },
      ['200.00', '50.00', '50.00'],
    ],
    [
      'an overpaid claim',
      { bill_claim: { ...claim, bill_paid_total_scheme_liable: 160, bill_paid_total_patient_liable: 70 } },
      ['200.00', '0.00', '-20.00'],
    ],
    [
      'money texts',
      { bill_claim: claim, tmp_bill_scheme_liable: 'R0.00', tmp_bill_patient_liable: 'R-3.10' },
      ['200.00', '0.00', '-3.10'],
    ],
  ])('of a row with %s', (_, row, expected) => {
    const result = totals.calculateBillTotals([{ bill_bill, ...row }]);
    expect([result.tmp_total_total, result.tmp_total_scheme_liable, result.tmp_total_patient_liable]).toEqual(expected);
  });

  it.each([
    [15, '0.18', '0.02'],
    [0, '0.20', '0.00'],
    ['', '0.20', '0.00'],
    [undefined, '0.20', '0.00'],
  ])('round the VAT of each bill at %j percent', (percent, tmp_total_subtotal, tmp_total_vat) => {
    // At 15 percent the VAT in 0.101 is about 0.013, so each bill gives 0.01 and two give 0.02;
    // rounding only the sum would give 0.03.
    const row = { bill_bill: { bill_total: 0.101 } };
    expect(totals.calculateBillTotals([row, row], percent)).toMatchObject({ tmp_total_subtotal, tmp_total_vat });
  });

  it('add up the money texts of the rows that have them', () => {
    // The row between the two has no such texts: it is counted in the amount of 3 but adds nothing
    // to these sums.
    const row = { tmp_bill_debit: 'R1', tmp_bill_credit: 'R2', tmp_bill_credit_zero: 'R3', tmp_bill_balance: 'R-4' };
    expect(totals.calculateBillTotals([row, { bill_bill }, row])).toMatchObject({
      tmp_total_amount: 3,
      tmp_total_debit: '2.00',
      tmp_total_credit: '4.00',
      tmp_total_credit_zero: '6.00',
      tmp_total_balance: '-8.00',
    });
  });
});

it('splits payments by payer, preferring the nested amount', () => {
  const payments = [
    { pay_total: 1, pay_pay: { pay_total: '150' }, pay_medical_scheme: {} },
    { pay_total: '20.5', pay_pay: { pay_total: '0.00' } },
  ];
  // The nested 150 goes before the outer 1, but a nested 0.00 gives way to the outer 20.5. Even an
  // empty `pay_medical_scheme` object marks the scheme as the payer.
  expect(totals.calculatePayTotals(payments)).toEqual({
    tmp_total_items: 2,
    tmp_total_total: '170.50',
    tmp_total_scheme_total: 150,
    tmp_total_patient_total: 20.5,
  });
});
