/*
 * Pins the texts and CSS classes that bills get for lists, reports and headings. Small builders
 * make a private bill or a scheme bill, and each test overrides just the fields it is about. The
 * row and heading tests read the returned display fields directly. The report tests draw into a
 * host element, rows first and totals after, and read the cells back from the page.
 */
import { describe, expect, test, vi } from 'vitest';
import { host, texts } from '../../test/page';
import { newController } from '../../utils';
import { describeHeading } from './billHeading';
import { describeBill, type ListedBill } from './billRow';
import { asStored } from './storedBill';

const person = { person_first_name: 'ann', person_last_name: 'dube' };
/**
 * Owes 115, all of it by the patient. The overrides are spread last, so a field passed in replaces
 * its default and the others stay.
 */
const privately = (bill_bill: ListedBill['bill_bill'] = {}): ListedBill & { bill_item?: never } => ({
  bill_type: { bill_type_id: 2 },
  bill_person: person,
  bill_bill: { bill_id: 7, bill_total: 115, bill_scheme_liable: 0, bill_patient_liable: 115, ...bill_bill },
});
/**
 * Without an argument there is no claim at all, whereas `{}` gives a claim that has only its uuid.
 * The status tells the two apart: response pending against awaiting response.
 */
const claimed = (claim?: ListedBill['bill_claim']): ListedBill => ({
  ...privately(),
  bill_type: { bill_type_id: '1' },
  bill_claim: claim && { claim_uuid: 'c', ...claim },
});

describe('a row', () => {
  // Yellow needs "Rej" without "Part", so a partial rejection stays plain. The result is escaped
  // before the span goes round it, hence `&lt;b&gt;` inside real markup. A standing that starts
  // with "un" adds no note.
  test.each<[string, ListedBill, string]>([
    ['rejected', claimed({ Claim_result: 'Rej <b>' }), '<span class="color-yellow">Rej &lt;b&gt;</span>'],
    ['partly rejected', claimed({ Claim_result: 'Partially Rejected' }), 'Partially Rejected'],
    ['unanswered', claimed({}), '%stringz_app_awaitingresponse%'],
    ['without a claim', claimed(), '<span class="color-blue">%stringz_app_responsepending%</span>'],
    [
      'archived',
      { ...privately(), bill_status: { bill_status_name: 'archived' } },
      '%stringz_app_privatepatientbill% ( archived )',
    ],
    [
      'unarchived',
      { ...privately(), bill_status: { bill_status_name: 'unarchived' } },
      '%stringz_app_privatepatientbill%',
    ],
  ])('has the status of a bill that is %s', (_, bill, status) => {
    expect(describeBill(bill).tmp_bill_claim_status).toBe(status);
  });

  test('of a claim sums its standing lines', () => {
    // Amounts come as numbers and as strings, and both must add up. The inactive line of 99 counts
    // nowhere, and the -5 doesn't lower the patient's 120.
    const tmp_response_items = [
      { Claimed_amount: 0.1, Pat_liable: 120, bill_item_era_total: 50, bill_item_pay_total: '10.50' },
      { Claimed_amount: '0.20', Pat_liable: -5, bill_item_journal_total: 4 },
      { Claimed_amount: 99, bill_item_active: false },
    ];
    // The credit is 50 + 10.50 + 4 = 64.50. The balance starts from the claim's gross amount, not
    // from its lines: 184.80 - 64.50 = 120.30.
    expect(describeBill(claimed({ Gross_amount: 184.8, tmp_response_items }))).toMatchObject({
      tmp_bill_scheme_liable: 'R0.30',
      tmp_bill_patient_liable: 'R120.00',
      tmp_bill_credit: 'R64.50',
      tmp_bill_balance: 'R120.30',
    });
  });

  // Expected are the scheme's debt, the patient's debt and the credit. When partly paid, the
  // scheme owes 500 - 200 - 100 = 200 and the patient 90 - 30 = 60. A write-off goes to the
  // patient's debt first: with that already paid, all 120 come off the scheme's 500, which leaves
  // 380. A scheme that pays 550 covers 50 of the patient's 90.
  test.each([
    ['is partly paid', { scheme: 200, patient: 30, era: 100 }, 0, ['R200.00', 'R60.00', 'R330.00']],
    ['is paid and remitted', { scheme: 200, patient: 90, era: 300 }, 0, ['R0.00', 'R0.00', 'R590.00']],
    ['was written off after the scheme paid', { scheme: 500 }, 90, ['R0.00', 'R0.00', 'R590.00']],
    ['was written off before the scheme pays', {}, 90, ['R500.00', 'R0.00', 'R90.00']],
    ['was written off in part', { patient: 90 }, 120, ['R380.00', 'R0.00', 'R210.00']],
    ['one side has paid for the other', { scheme: 550 }, 0, ['R0.00', 'R40.00', 'R550.00']],
  ])('of a claim without lines that %s goes by its summary', (_, paid, bill_credit_total, amounts) => {
    const { scheme, patient, era }: { scheme?: number; patient?: number; era?: number } = paid;
    const bill = claimed({
      Gross_amount: 590,
      due_by_scheme: 500,
      due_by_patient: 90,
      bill_paid_total_scheme_liable: scheme,
      bill_paid_total_patient_liable: patient,
      bill_era_total: era,
    });
    // Replaces the whole `bill_bill`, so the builder's 115 can't stand in for the claim's own
    // figures.
    const shown = describeBill({ ...bill, bill_bill: { bill_credit_total } });
    expect([shown.tmp_bill_scheme_liable, shown.tmp_bill_patient_liable, shown.tmp_bill_credit]).toEqual(amounts);
  });

  test('is green when settled, unless the bill is deleted', () => {
    const colourOf = (own: ListedBill['bill_bill']) => describeBill(privately(own)).tmp_line_color;
    // Inactive wins over settled: the last bill owes nothing either, yet is red.
    expect([{}, { bill_patient_liable: 0 }, { bill_patient_liable: 0, bill_active: false }].map(colourOf)).toEqual([
      '',
      'color-green',
      'color-dark-red',
    ]);
  });

  test('splits the VAT, shows a payment as a credit, and leaves the bill as it was', () => {
    const bill = { ...privately(), pay_id: 3 };
    // A deep copy, taken before the call. A mere reference would change along with the bill and
    // the last check could never fail.
    const before = structuredClone(bill);
    // The total of 115 includes the VAT: 115 / 1.15 = 100, and 15 is the tax. `pay_id` moves the
    // full total from debit to credit and leaves no balance.
    expect(describeBill(bill, 0, { vat: 15 })).toMatchObject({
      tmp_bill_vat: 'R15.00',
      tmp_bill_sub_total: 'R100.00',
      tmp_bill_debit: 'R0.00',
      tmp_bill_credit: 'R115.00',
      tmp_bill_balance: 'R0.00',
    });
    expect(bill).toEqual(before);
  });

  const draft = {
    bill_new_cache_uuid: 'd',
    bill_new_account: { account_uuid: 'A1' },
    bill_new_account_dependent: person,
    bill_new_diagnosis: [{ diagnosis_code: 'J06.9' }],
  };
  // One string and one number: they must be added as amounts, to 300.75, and not joined as text.
  const line = { bill_item_scheme_liable: '100.50', bill_item_patient_liable: 200.25 };

  // The closing per cent sign in `incomplete%` matters, as the key of a complete draft,
  // `%stringz_incomplete_sendlater%`, contains "incomplete" too. A draft without patient or
  // account shows no total, even where one could be worked out.
  test.each([
    ['a medicine', { ...draft, bill_new_medicine: [line] }, 'sendlater', 'R300.75'],
    ['only a material', { ...draft, bill_new_material: [line] }, 'incomplete%', 'R300.75'],
    ['no patient', { ...draft, bill_new_account_dependent: undefined }, 'invalidclaim', ''],
    ['no account', { bill_new_cache_uuid: 'd' }, 'invalidclaim', ''],
  ])('of a draft with %s says how far it is', (_, row, word, total) => {
    const shown = describeBill(asStored(row));
    expect(shown.tmp_bill_uuid).toContain(word);
    expect(shown.tmp_bill_total).toBe(total);
  });
});

describe('a report', () => {
  test('puts each debt under its age, and a credit nowhere', () => {
    // Age is counted from the present, so the clock must be set before anything is drawn. The
    // first two bills are then 29 days 13 hours and 29 days 11 hours old, which puts them in
    // different buckets.
    vi.setSystemTime('2025-06-30T13:00');
    const bills = [
      privately({ bill_timestamp: '2025-06-01T00:00:00', bill_patient_liable: 10 }),
      privately({ bill_timestamp: '2025-06-01T02:00:00', bill_patient_liable: 20 }),
      privately({ bill_timestamp: '2025-01-01T00:00:00', bill_patient_liable: -50 }),
    ];
    const [el, list] = [host(), newController('BillList')];
    list.setViewListReportAge(el, bills, 'patient');
    list.setViewListReportTotalsAge(el, bills, 'patient');
    // Takes the rows in page order, so the totals row comes last. An empty cell leaves nothing
    // between its bars.
    const amounts = [...el.querySelectorAll('.row:not(.row-heading)')].map((row) =>
      texts('.cell-money', row).join('|'),
    );
    // Five buckets, oldest first, then the total. The credit of 50 shows as a plain 0 and is left
    // out of the sums: 10 + 20 = 30, not -20.
    expect(amounts).toEqual([
      '|||R10.00||R10.00',
      '||||R20.00|R20.00',
      '0|||||0',
      'R0.00|R0.00|R0.00|R10.00|R20.00|R30.00',
    ]);
  });

  test('has the lines beneath each bill, with its diagnoses where they name none, and one totals row', () => {
    const bill_diagnosis = [{ diagnosis_code: 'J06.9' }];
    // The first line names no diagnosis and so must show the bill's J06.9. The second bill has
    // response lines, with other field names for code and amount.
    const bills = [
      { ...privately(), bill_diagnosis, bill_item: [{ bill_item_code: '0190', bill_item_total: 115 }] },
      {
        ...claimed({ Gross_amount: 40, due_by_scheme: 40 }),
        bill_item: [{ Uniqueid: 1, tariff_code: '0191', gross_amount: 40 }],
      },
    ];
    const [el, list] = [host(), newController('BillList')];
    list.setViewListReport(el, bills);
    list.setViewListReportTotals(el, bills);
    expect(texts('.bill-row-lines', el)).toEqual([
      expect.stringMatching(/0190.*J06\.9.*R115\.00/),
      expect.stringMatching(/0191.*R40\.00/),
    ]);
    // Total, scheme and patient: 115 + 40 = 155. The claim counts with its own 40, although its
    // `bill_bill` still holds the builder's 115. Exactly three cells also prove that there is a
    // single totals row.
    expect(texts('.row-totals .cell-money', el)).toEqual(['R155.00', 'R40.00', 'R115.00']);
    // A name left between per cent signs would be a field or a text that nothing filled in.
    expect(el.innerHTML).not.toMatch(/%\w+%/);
  });
});

test('a heading hides amounts under a rand, names the doctor and falls back to the dates of birth and capture', () => {
  const bill = {
    ...privately({ bill_paid_total: 0.5, bill_credit_total: 1.5, bill_timestamp: '2025-03-04T10:00:00' }),
    bill_person: { ...person, person_id_number: ' ', person_dob: '1980-01-02T00:00:00.000Z' },
  };
  // Of the two amounts, 0.5 is hidden and 1.5 shown. An identity number of one space counts as
  // none, so the date of birth takes its place, cut to the day.
  expect(describeHeading(bill)).toMatchObject({
    tmp_show_bill_paid_total: 'display-none',
    tmp_show_bill_credit_total: '',
    tmp_bill_id_or_dob: '1980-01-02',
    tmp_bill_timestamp: '2025-03-04',
    tmp_bill_showacute: 'display-none',
  });
  const bill_meta = { bill_meta_att_doc: { practice_name: 'Dr A Moosa' } };
  expect(describeHeading({ ...bill, bill_meta }).tmp_att_doc).toBe('%stringz_bill_attdoc% : Dr A Moosa');
});
