/*
 * Exercises the taking of payments against seeded books. The first tests show that a payment is
 * booked once and that a refused one leaves the bill's figures alone; the last compares two
 * separate reports of what is outstanding. Payments are built by paymentOn from a bill as it
 * stands at that moment, so it matters whether a test reuses a payment or builds it anew.
 */
import { expect, test } from 'vitest';
import type { Data } from '../../src/models';
import { fromCents, inCents } from '../../src/models/money/rounding';
import { day, daysAgo } from '../frame/clock';
import type { LedgerBill } from '../ledger/reader';
import { accountOfBill } from '../ledger/shapes';
import { startWithBooks } from '../test/ledger';

/** A cash payment on the bill's first line, as it stands now. */
function paymentOn({ lines: [line] }: LedgerBill, amount: number, more: Data<'PayItem'> = {}): Data<'PayNew'> {
  // The shares repeat what is open on the line now. The server compares them with its own figures,
  // which is how it notices that a payment was drawn up from an old reading.
  const shares = {
    pay_item_scheme_liable: fromCents(line?.figures.open.scheme ?? 0),
    pay_item_patient_liable: fromCents(line?.figures.open.patient ?? 0),
  };
  // The extra fields are spread last within the line, so a case can override a share or add a
  // journal amount.
  return {
    pay_new_pay: { pay_total: amount },
    pay_new_type: { pay_type_id: 2 },
    pay_new_pay_meta: { pay_meta_pay_uuid: 'R1', pay_meta_dos: day(), pay_meta_method: 'Cash' },
    pay_new_allocate: [{ pay_item_id: line?.id, ...shares, pay_item_total: amount, ...more }],
  };
}

test('a payment is booked once: neither its replay nor its new allocation is taken', async () => {
  const { admin, seeded } = await startWithBooks();
  const payment = paymentOn(seeded('openPrivate'), 200);
  expect(await admin.post('PayNew', payment)).toMatchObject({
    pay_new_id: expect.any(Number),
    pay_new_pay: { pay_total: 200 },
  });
  // The replay still carries the shares from before the first payment, when 540.00 was open. Only
  // 340.00 is left, so it is out of date.
  await expect(admin.post('PayNew', payment)).rejects.toThrow('has changed since it was read');
  // Built anew, the payment has the right shares, but it repeats the reference R1 and the day, and
  // is refused for that.
  await expect(admin.post('PayNew', paymentOn(seeded('openPrivate'), 200))).rejects.toThrow('already has a payment');
  expect(seeded('openPrivate').figures.open).toEqual({ scheme: 0, patient: 34_000 });
});

test('a payment that only writes an amount off is not taken twice either', async () => {
  const { admin, seeded } = await startWithBooks();
  // Being a function, it reads the bill again for the second call. The shares are then current,
  // and the refusal must come from the repetition.
  const writeOff = () =>
    admin.post('PayNew', {
      ...paymentOn(seeded('openPrivate'), 0, { pay_item_total_journal: 40 }),
      pay_new_journal_type: 'Discount',
    });
  await writeOff();
  await expect(writeOff()).rejects.toThrow('already has a payment');
});

test('an unsound payment is refused without a dash, and books nothing', async () => {
  const { admin, seeded } = await startWithBooks();
  const bill = seeded('openPrivate');
  const sound = paymentOn(bill, 200);
  // The fields of a case replace whole top-level keys of the sound payment, which is why the meta
  // cases spread the sound meta again. In the case of 340.01, the 200.00 paid and the write-off
  // come to 540.01, one cent more than is open.
  const cases: [Data<'PayNew'>, string][] = [
    [{ pay_new_pay: { pay_total: 200.01 } }, 'not the sum of its lines'],
    [{ pay_new_pay_meta: { ...sound.pay_new_pay_meta, pay_meta_pay_uuid: ' ' } }, 'needs a reference'],
    [{ pay_new_pay_meta: { ...sound.pay_new_pay_meta, pay_meta_dos: '2024-02-30' } }, 'needs a reference, a date'],
    [{ pay_new_type: { pay_type_id: 1 } }, 'needs the scheme'],
    [{ pay_new_location_id: 9999 }, 'no such location'],
    [paymentOn(bill, -5), 'negative'],
    [paymentOn(bill, 200, { pay_item_patient_liable: undefined }), 'has changed'],
    [paymentOn(bill, 200, { pay_item_total_journal: 10 }), 'needs a journal type'],
    [
      { ...paymentOn(bill, 200, { pay_item_total_journal: 340.01 }), pay_new_journal_type: 'Discount' },
      'more than is open',
    ],
    [paymentOn(seeded('dentalPrivate'), 1), 'no such line'],
  ];
  for (const [fields, reason] of cases) {
    // The pattern spans the whole message and allows no hyphen on either side of the reason.
    await expect(admin.post('PayNew', { ...sound, ...fields })).rejects.toThrow(new RegExp(`^[^-]*${reason}[^-]*$`));
  }
  expect(seeded('openPrivate').figures).toEqual(bill.figures);
});

test('the balance adds up to exactly the open items, whatever the side, the scope and the day', async () => {
  const { admin, seeded, db, billItems } = await startWithBooks();
  // Adding in whole cents keeps the comparison exact, where fractions could drift.
  const sum = (amounts: (number | string | undefined)[]) => amounts.map(inCents).reduce((a, b) => a + b, 0);
  const totals = new Set<number>();
  for (const bill of [seeded('partlyPaidClaim'), seeded('backDated')]) {
    const account = accountOfBill(db, bill).account_uuid;
    for (const [liable_type, side] of [
      [1, 'scheme'],
      [2, 'patient'],
    ] as const) {
      // Both uuids are sent at either level, so this also shows that the bill's uuid narrows level
      // 1 only.
      for (const [liable_level, type, end] of [
        [1, 'claim', day()],
        [2, 'account', day()],
        [2, 'account', day(daysAgo(30))],
      ] as const) {
        const { liable_response: bills = [] } = await admin.get('Liable', {
          liable_type,
          liable_level,
          liable_bill_uuid: bill.bill_uuid,
          liable_account_uuid: account,
          liable_end_date: end,
        });
        const items = await billItems({
          bill_item_list_type: `${type}_liable`,
          bill_item_list_sub_type: `${side}_liable`,
          bill_item_list_bill_uuid: bill.bill_uuid,
          bill_item_list_account_uuid: account,
          bill_item_list_end_date: end,
        });
        const total = sum(bills.map(({ bill_bill }) => bill_bill?.[`bill_${side}_liable`]));
        expect(total).toBe(sum(items.map((item) => item[`bill_item_${side}_liable`])));
        totals.add(total);
      }
    }
  }
  // There are twelve combinations. Without several different totals, the comparison could pass on
  // reports that are empty throughout.
  expect(totals.size).toBeGreaterThan(5);
  // With neither a bill nor an account, the answer is an empty list rather than the whole
  // practice.
  expect((await admin.get('Liable', { liable_type: 2, liable_level: 2 })).liable_response).toEqual([]);
});
