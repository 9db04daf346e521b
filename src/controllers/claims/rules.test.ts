/*
 * Checks, in tables of input and expected output, the functions that decide what a claim or bill
 * shows and offers, and which rows of the log pass a filter or may be sent. They are called
 * directly with small records, without a screen or a server. Offers are compared as one string of
 * names, log rows by their keys in a shared set. Where resubmission depends on the age of a bill,
 * the clock is set first.
 */
import { describe, expect, test, vi } from 'vitest';
import type { ListRow, StoredBill } from '../bills/storedBill';
import { type ClaimData, claimNumberOf, describeClaim } from './claimDisplay';
import { type Criteria, canBeResubmitted, canBeSubmitted, isUnsent, listQueryOf, meets } from './logRows';
import { type Offers, offersOfBill, offersOfClaim } from './offeredActions';
import { describeResponseLine } from './responseLines';

/**
 * Left out of the compared names, so that the tables below list only the offers that vary from
 * case to case.
 */
const ALWAYS = ['statement', 'sicknote', 'movement'];
/**
 * Only truthy offers are named, and sorting makes the order of the keys irrelevant.
 */
const named = (offers: Offers) =>
  Object.keys(offers)
    .filter((name) => offers[name] && !ALWAYS.includes(name))
    .sort()
    .join(' ');

const scheme = { bill_type: { bill_type_id: '1' } };
/**
 * Months count from 0, so this is 7 March 2024 at 12:00 local time.
 */
const atNoon = () => vi.setSystemTime(new Date(2024, 2, 7, 12));

// Exactly one leading 7777 is cut, not the whole run of sevens: 777771 shows as 71. A number that
// does not begin with it stays whole, and a missing one shows as empty text.
test.each([
  ['777712', '12'],
  [77712, '12'],
  ['777771', '71'],
  ['17771', '17771'],
  [undefined, ''],
])('the claim number %s shows as "%s"', (number, shown) => expect(claimNumberOf(number)).toBe(shown));

// Pay and journal need an open amount: 100 - 60 - 30 leaves 10, while 100 - 60 - 40 leaves
// nothing. The case of 0.8 guards the rounding: in floating point 0.8 - 0.1 - 0.7 is slightly
// above zero and would still offer payment. Status 3 or 4 narrows the offers whatever is open, and
// an inactive person or account leaves only archive and delete.
test.each<[ClaimData, string]>([
  [{ cl_status: 'PRO' }, 'archive delete repeat reverse'],
  [{ cl_status: 'MED(PRJ)', bill_status: { bill_status_id: '2' } }, 'archive delete repeat reverse'],
  [{ cl_status: 'PRO', bill_status: { bill_status_id: 3 } }, 'repeat unarchive'],
  [{ cl_status: 'PRO', Claim_amount: 100, bill_status: { bill_status_id: 4 } }, 'repeat undelete'],
  [{ cl_status: 'CON(REJ)' }, 'archive delete edit repeat'],
  [{ cl_status: 'REJ', bill_status: { bill_status_id: 4 } }, 'repeat undelete'],
  [{ cl_status: 'PARTREJ' }, 'archive delete repeat'],
  [{ cl_status: 'REJ', bill_person: { person_status: { person_status_name: 'inactive' } } }, 'archive delete'],
  [{ cl_status: 'PRO', bill_account: { account_status: { account_status_name: 'inactive' } } }, 'archive delete'],
  [{ Claim_amount: 100, bill_paid_total: 60, bill_credit_total: 'R30.00' }, 'archive delete journal pay repeat'],
  [{ Claim_amount: 100, bill_paid_total: 60, bill_credit_total: 'R40.00' }, 'archive delete repeat'],
  [{ Claim_amount: 0.8, bill_paid_total: 0.1, bill_credit_total: 0.7 }, 'archive delete repeat'],
])('the claim %j offers: %s', (claim, expected) => expect(named(offersOfClaim(claim))).toBe(expected));

// Amounts and ids may come as numbers or as text. Unlike a claim, a bill without a total still
// offers pay and journal. For a scheme bill at noon, a stamp of 13:50 withholds resubmit and one
// of 13:40 offers it.
test.each<[StoredBill, string]>([
  [{ bill_bill: { bill_total: 100 } }, 'archive delete journal pay repeat'],
  [{ bill_bill: { bill_total: 100 }, bill_status: { bill_status_id: 4 } }, 'repeat undelete'],
  [{ bill_bill: { bill_total: 100, bill_paid_total: '100.00', bill_credit_total: '0' } }, 'archive delete repeat'],
  [{ bill_bill: { bill_total: 100, bill_paid_total: 60, bill_credit_total: 5 } }, 'archive delete journal pay repeat'],
  [{ bill_bill: { bill_total: 100, bill_paid_total: 60, bill_credit_total: 40 } }, 'archive delete repeat'],
  [{ ...scheme, bill_bill: { bill_timestamp: '2024-03-07T13:50:00.000Z' } }, 'archive delete journal pay repeat'],
  [{ ...scheme, bill_bill: { bill_timestamp: '2024-03-07T13:40:00' } }, 'archive delete journal pay repeat resubmit'],
  [{ ...scheme, bill_status: { bill_status_id: '4' } }, 'repeat undelete'],
])('at noon the bill %j offers: %s', (bill, expected) => {
  atNoon();
  expect(named(offersOfBill(bill))).toBe(expected);
});

test("a claim's header sums its standing lines, and shows the switch's texts as typed", () => {
  // The inactive third line must not count: the claimed sum is 0.1 + 0.2, and the paid sum is 100
  // + 50 from payment and remittance. Were its 30 included, the patient's part would be 25 and
  // would show, whereas -5 alone is hidden.
  const shown = describeClaim({
    claim_status_type_description: '<b>Paid</b> - in part',
    Warning: ['<i>', 'Late'],
    bill_meta: { bill_meta_att_doc: { practice_name: 'Dr Dube' } },
    tmp_response_items: [
      { Claimed_amount: 0.1, bill_item_pay_total: 100, EraAmount: 50 },
      { Claimed_amount: 0.2, Pat_liable: -5 },
      { Claimed_amount: 70, Pat_liable: 30, bill_item_active: false },
    ],
  });
  expect(shown).toMatchObject({
    tmp_claim_status_type_description: '&lt;b&gt;Paid&lt;/b&gt;<br>in part',
    tmp_claim_warning: '( &lt;i&gt; )<br>( Late )<br>',
    tmp_att_doc: '%stringz_bill_attdoc% : Dr Dube',
    tmp_claims_processed_amount: 'R0.30',
    tmp_bill_paid_total: 'R150.00',
    tmp_show_claims_patient_amount: 'display-none',
  });
});

test('a line is credited with payments, remittances and journals, and a statement row with its own amount', () => {
  const line = { gross_amount: 200, bill_item_pay_total: 100, EraAmount: 50, bill_item_journal_total: 20 };
  // Without payJol the credit is 100 + 50 + 20 = 170, which leaves 30 of 200. With it the debit is
  // nil and the gross amount itself is the credit.
  const books = (payJol: boolean) => {
    const shown = describeResponseLine(line, 0, { payJol });
    return [shown.tmp_bill_item_debit, shown.tmp_bill_item_credit, shown.tmp_bill_item_balance];
  };
  expect(books(false)).toEqual(['R200.00', 'R170.00', 'R30.00']);
  expect(books(true)).toEqual(['R0.00', 'R200.00', 'R0.00']);
});

// The empty piece after the last slash is dropped. Two codes stay on one line, three go into the
// scrolling span, and each code is escaped before the markup is put around it.
test.each([
  ['A/<b>/', 'A/&lt;b&gt;'],
  ['A/B/<b>/', '<span class="bill-item-scroll">A<br>B<br>&lt;b&gt;</span>'],
])('the diagnosis codes %s', (ICD10_code, markup) =>
  expect(describeResponseLine({ ICD10_code }).tmp_response_items_icd_scroll).toBe(markup),
);

describe('the rows of the EDI log', () => {
  // The stamp is years old, so that a recent sending cannot be what holds a row back.
  const sent = { ...scheme, bill_bill: { bill_timestamp: '2020-01-01' } };
  const known = { bill_new_account: {}, bill_new_account_dependent: { person_id: 1 } };
  const draft = { bill_new_cache_uuid: 'd', bill_new_diagnosis: [{}], ...known };
  // Each key is the name that the expectations use, and their order here is the order expected
  // there. The early row differs from the mistyped one only by its schedule: a far date alone does
  // not make a visit one that is still to come.
  const rows: Record<string, ListRow> = {
    whole: { ...draft, bill_new_procedure: [{}], bill_new_medical_scheme: { medical_scheme_admin: 'Karoo' } },
    medicine: { ...draft, bill_new_medicine: [{}] },
    mistyped: { ...draft, bill_new_medicine: [{}], bill_new_bill_meta: { bill_meta_dos: '2999-01-01' } },
    early: {
      ...draft,
      bill_new_medicine: [{}],
      bill_new_bill_meta: { bill_meta_dos: '2999-01-01' },
      bill_new_schedule: 7,
    },
    visited: { ...draft, bill_new_medicine: [{}], bill_new_schedule: 8 },
    empty: draft,
    material: { ...draft, bill_new_material: [{}] },
    invalid: { ...draft, bill_new_procedure: [{}], bill_new_account_dependent: undefined },
    pending: { ...sent, bill_claim: {}, bill_medical_scheme: { medical_scheme_admin: 'Karoo' } },
    deleted: { ...sent, bill_status: { bill_status_id: 4 } },
    rejected: { ...scheme, bill_claim: { claim_uuid: 'c', Claim_result: 'Rejected' } },
    private: { bill_type: { bill_type_id: 2 } },
  };
  const those = (passes: (row: ListRow) => boolean) =>
    Object.entries(rows).flatMap(([name, row]) => (passes(row) ? name : []));

  // A draft with only material counts as incomplete, and one without a patient as ready to send
  // later, so these states do not tell what can be submitted. The third case shows that a status
  // is ignored beside the state responsepending: neither row kept has a result.
  test.each<[Criteria, string[]]>([
    [{ state: 'sendlater' }, ['whole', 'medicine', 'mistyped', 'early', 'visited', 'invalid']],
    [{ state: 'incomplete' }, ['empty', 'material']],
    [{ state: 'responsepending', status: 'Rejected' }, ['pending', 'deleted']],
    [{ status: 'Rejected' }, ['rejected']],
    [{ scheme: 'Karoo' }, ['whole', 'pending']],
  ])('%j keeps %j', (criteria, kept) => expect(those((row) => meets(row, criteria))).toEqual(kept));

  test('any draft with a patient, a diagnosis and a line can be submitted, but for one whose visit is still to come', () =>
    expect(those(canBeSubmitted)).toEqual(['whole', 'medicine', 'mistyped', 'visited', 'material']));

  // An empty bill_claim still counts as no claim; the rejected row is left out although it has the
  // scheme type, since its claim has a claim_uuid.
  test('a scheme bill that never became a claim is sent again, unless it is deleted', () =>
    expect([those(isUnsent), those(canBeResubmitted)]).toEqual([['pending'], ['pending']]));

  // A later resubmission takes the place of the bill's own stamp: 08:00 is refused because of the
  // 13:30 that follows it. The limit is not that of offersOfBill, which offers resubmit for a
  // stamp of 13:40 while 13:30 is refused here.
  test.each([
    ['13:30', undefined, false],
    ['12:30', undefined, true],
    ['16:00', undefined, true],
    ['08:00', '13:30', false],
  ])('at noon, a bill stamped %s and resubmitted at %s can be resubmitted: %s', (stamped, again, expected) => {
    atNoon();
    const bill_status = again ? { bill_status_name: 'resubmitted', meta_timestamp: `2024-03-07T${again}` } : undefined;
    const bill_bill = { bill_timestamp: `2024-03-07T${stamped}` };
    expect(canBeResubmitted({ ...scheme, bill_status, bill_bill })).toBe(expected);
  });

  test('the list is asked for by what the count echoes, in flags or in texts', () => {
    // The flags are texts here, so "false" must not pass as truthy. The batch flag is the reverse
    // of edi_filter_all, in both forms.
    const echo = JSON.parse('{"edi_filter_dos":"true","edi_filter_all":"false","edi_filter_state":"sendlater"}');
    expect(listQueryOf(echo)).toMatchObject({ bill_list_dos: true, bill_list_batch: true, bill_list_type: 'cache' });
    expect(listQueryOf({ edi_filter_all: true, edi_filter_status: 'rejected' })).toMatchObject({
      bill_list_batch: false,
      bill_list_bill_status: 'rejected',
      bill_list_strict_doctor_filter: false,
    });
  });
});
