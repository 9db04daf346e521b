/*
 * Plays the way from an appointment to its bill through the page, with a faked clock and server.
 * Each test chooses 'claim', answers the requests that follow, and then looks at the bill in
 * progress, the page or the fields that were sent. New bills are checked for their day, location,
 * doctor, type and link to the appointment; prepared drafts for who pays today. The order of the
 * answers matters, since later requests depend on earlier ones.
 */
import { expect, test, vi } from 'vitest';
import type { Id } from '../../models';
import { click, enter, host, storeSession, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { find } from '../../toolkit';
import { controller } from '../../utils';
import { type BillData, billInProgress } from '../bills/billInProgress';
import { billTypeMedical, billTypePrivate, billTypeWca } from '../bills/payer';
import { problemWith } from '../bills/submission';
import { main } from '../shell/main';
import { handleScheduleInteraction } from './appointmentActions';

interface Case {
  visit?: string;
  /** The appointment's, where the server tells; the user bar's; and the account's. */
  locations?: [ofAppointment?: Id, chosen?: string, ofAccount?: Id];
  /** The account's. */
  doctor?: number;
  /**
   * What the bill must come to: the day, the location's name and the doctor as the page shows him.
   */
  billed: [day: string, location?: string, doctor?: string];
}

// Each row takes one source of the location away: the appointment's 3 wins over 1 and 1, then the
// chosen '3' wins over the account's 1, then the account's 3 is left. The last row has no date and
// so falls back to today, and its doctor 99 is not among the contacts, so the practice's own
// doctor stands in.
test.each<Case>([
  { visit: '2024-03-15', locations: [3, '1', 1], doctor: 12, billed: ['2024-03-15', 'Annex', 'DR  MOOSA'] },
  { visit: '2024-02-29T00:00:00', locations: [undefined, '3', 1], billed: ['2024-02-29', 'Annex', 'DR  OWN'] },
  { visit: '2024-03-16', locations: [undefined, undefined, 3], billed: ['2024-03-16', 'Annex', 'DR  OWN'] },
  { doctor: 99, billed: ['2024-03-15', undefined, 'DR  OWN'] },
])('a bill from an appointment begins with its day and location, and a doctor: $billed', (row) => {
  const { visit, locations: [ofAppointment, chosen, ofAccount] = [], doctor, billed } = row;
  // Months count from 0, so this is 15 March, the day that the row without a visit expects.
  vi.setSystemTime(new Date(2024, 2, 15, 9));
  // The same number as that of contact 1 below, which makes "Own" the doctor to fall back on.
  storeSession({ employer_practice_hpcsa_number: 'MP1' });
  host();
  main.location = chosen ?? null;
  for (const type of ['Medical', 'Private']) {
    handleScheduleInteraction({ schedule_schedule: { schedule_id: 7, schedule_date: visit } }, 'claim', () => {});
    click(type);
    lastRequest('ScheduleClaimNew').answer({
      schedule_claim_new_bill_new: {
        bill_new_type: { bill_type_id: type === 'Medical' ? 1 : 2 },
        bill_new_account: { account_uuid: ofAccount ? `${ofAccount}@A1` : 'A1' },
        bill_new_bill_meta: { bill_meta_pos_id: ofAppointment },
      },
    });
    // Adds what the server's answer left out, so that the doctor is all that the check can still
    // complain of. The day is fixed because the visit of 16 March would be refused as a future
    // one.
    const whole = () => ({
      ...billInProgress().bill,
      bill_new_bill_meta: { ...billInProgress().header, bill_meta_dos: '2024-03-15' },
      bill_new_diagnosis: [{}],
      bill_new_procedure: [{ bill_item_retail: 1 }],
    });
    // The contacts have not been answered yet, so no doctor can have been filled in.
    expect(problemWith(whole())).toBe('%stringz_validation_doctorrequired%');

    const contact = (practice_contact_id: number, practice_contact_doctor_last_name: string) => ({
      practice_contact_id,
      practice_contact_doctor_last_name,
      practice_contact_practice_hpcsa_number: `MP${practice_contact_id}`,
    });
    // "Own" comes second, so that taking simply the first contact would fail the rows that expect
    // it.
    answer('PracticeContact', { practice_contact_result: [contact(12, 'Moosa'), contact(1, 'Own')] });
    const account = { account_dependent: [{}], account_doctor: { practice_contact_id: doctor } };
    answer('AccountFull', { account_full_res: [account] });
    const places = [
      { pos_id: 1, pos_location: 'Rooms' },
      { pos_id: 3, pos_location: 'Annex' },
    ];
    // More than one part of the page may have asked for the locations, so every open request is
    // answered.
    for (const read of requestsFor('Pos')) read.answer({ pos_result: places });

    const { bill_meta_dos, bill_meta_pos } = billInProgress().header;
    const shown = find<HTMLInputElement>(document, '#bill_meta_att_doc').value;
    // An empty location counts as none, which is what the last row expects.
    expect([bill_meta_dos, bill_meta_pos || undefined, shown]).toEqual(billed);
    expect(problemWith(whole())).toBeUndefined();
  }
});

// The link may be an object or a plain text. The third column holds what follows the field's name
// when it is sent: `[schedule_id]` for the object's key, nothing for the text.
test.each([
  ['Medical', { schedule_id: 7 }, { '[schedule_id]': '7' }],
  ['Private', 'S-7', { '': 'S-7' }],
])(
  "a %s bill keeps its appointment's day and the server's link, and can be sent from that day on",
  (type, link, sent) => {
    // One day before the appointment, so the bill can be prepared but not yet submitted.
    vi.setSystemTime(new Date(2024, 2, 15, 17));
    storeSession();
    vi.spyOn(controller('UserPrivilege'), 'holds').mockReturnValue(true);
    host();
    handleScheduleInteraction(
      { schedule_schedule: { schedule_id: 7, schedule_date: '2024-03-16' } },
      'claim',
      () => {},
    );
    click(type);
    const bill_new_type = { bill_type_id: type === 'Medical' ? 1 : 2 };
    const patient = { person_id: 1 };
    lastRequest('ScheduleClaimNew').answer({
      schedule_claim_new_bill_new: {
        bill_new_type,
        ...{ bill_new_schedule: link },
        bill_new_account_dependent: patient,
        bill_new_medical_dependent: patient,
        bill_new_diagnosis: [{ diagnosis_id: 1 }],
        bill_new_procedure: [{ bill_item_retail: 100 }],
      },
    });
    // With a doctor given, the future day is the one complaint that is left.
    billInProgress().changeHeader({ bill_meta_att_doc: '1234567 Own' });
    click(type === 'Medical' ? 'Submit Claim' : 'Complete Bill');
    expect(texts('#validation p')).toEqual([expect.stringContaining('Future')]);
    click('Go Back');
    click('Go Back');
    click('Save For Later');
    const { fields } = lastRequest('CacheNew');
    // Saving must keep the appointment's day, although submission has just refused it and today is
    // the 15th.
    expect(fields['cache_new_blob[bill_new_bill_meta][bill_meta_dos]']).toBe('2024-03-16');
    const name = 'cache_new_blob[bill_new_schedule]';
    // Cutting the common name off leaves the bare suffixes, so both forms of the link can be
    // compared with `sent`.
    const links = Object.entries(fields).filter(([field]) => field.startsWith(name));
    expect(Object.fromEntries(links.map(([field, value]) => [field.slice(name.length), value]))).toEqual(sent);
  },
);

// Typing into the header reads the whole form again. While the bill has no lines yet, a new
// default day could slip in there and turn the 15th into the 16th.
test("an appointment's bill that is left open overnight keeps its day, also while it is empty", () => {
  vi.setSystemTime(new Date(2024, 2, 15, 17));
  storeSession();
  host();
  handleScheduleInteraction({ schedule_schedule: { schedule_id: 7, schedule_date: '2024-03-15' } }, 'claim', () => {});
  click('Medical');
  lastRequest('ScheduleClaimNew').answer({ schedule_claim_new_bill_new: { bill_new_type: { bill_type_id: 1 } } });
  vi.setSystemTime(new Date(2024, 2, 16, 8));
  enter({ bill_meta_pre_auth: '7' });
  expect(billInProgress().header).toMatchObject({ bill_meta_dos: '2024-03-15', bill_meta_pre_auth: '7' });
});

// One answer has no type at all and the other an empty one; in both cases the type chosen in the
// dialog must be used.
test.each([
  ['Medical', {}, 1],
  ['Private', { bill_new_type: {} }, 2],
])("a %s bill stays one if the appointment's server names no type", (type, schedule_claim_new_bill_new, expected) => {
  storeSession();
  host();
  handleScheduleInteraction({ schedule_schedule: { schedule_id: 7 } }, 'claim', () => {});
  click(type);
  lastRequest('ScheduleClaimNew').answer({ schedule_claim_new_bill_new });
  expect(billInProgress().bill.bill_new_type?.bill_type_id).toBe(expected);
});

/**
 * The dependent code marks the patient as one of the scheme's members; the last row below leaves
 * it out.
 */
const member = { person_id: 1, medical_scheme_dependent_code: '01' };
const iod = { patient_employer_employer: { employer_company_name: 'Mine' } };

// The last column is the split of the R100.00 in the first row of totals. A scheme or an injury on
// duty puts all of it in the first figure, the patient's account all of it in the second.
test.each<[string, BillData, isCovered: boolean, type: string, charged: string[]]>([
  ['a claim', { bill_new_type: billTypeMedical() }, true, 'medical', ['R100.00', 'R0.00']],
  [
    'a claim of someone whose cover has ended',
    { bill_new_type: billTypeMedical() },
    false,
    'account',
    ['R0.00', 'R100.00'],
  ],
  ['an injury on duty', { bill_new_type: billTypeWca() }, true, 'wca', ['R100.00', 'R0.00']],
  ["a member's private bill", { bill_new_type: billTypePrivate() }, true, 'account', ['R0.00', 'R100.00']],
  [
    'a private bill of the time before the cover',
    { bill_new_type: billTypePrivate(), bill_new_account_dependent: { person_id: 1 } },
    true,
    'medical',
    ['R100.00', 'R0.00'],
  ],
])('%s that was prepared for an appointment goes to the payer of today', (_, prepared, isCovered, type, charged) => {
  storeSession();
  host();
  const entry = { schedule_claim: { schedule_claim_cache_uuid: 'd' } };
  handleScheduleInteraction(entry, 'claim', () => {});
  // Out of date on purpose: an old membership and a split of 60 to 40, neither of which may
  // survive. `prepared` is spread last, so that a row can replace the patient too.
  const draft = {
    bill_new_account: { account_uuid: 'A1' },
    bill_new_account_dependent: member,
    bill_new_medical_scheme: { medical_scheme_membership_code: 'OLD' },
    bill_new_procedure: [{ bill_item_retail: 100, bill_item_scheme_liable: 60, bill_item_patient_liable: 40 }],
    ...prepared,
  };
  lastRequest('Cache').answer([{ cache_blob: JSON.stringify(draft) }]);
  // The cover as it is today. A row without a plan stands for cover that has ended.
  const row = {
    medical_scheme_dependent_person_id: 1,
    medical_scheme_dependent_membership_code: 'NEW',
    medical_scheme_dependent_patient_employer: iod,
    medical_scheme_dependent_medical_scheme: { medical_scheme_plan_id: isCovered ? 2 : undefined },
  };
  answer('MedicalSchemeDependentList', { medical_scheme_dependent_list_result: [row] });
  const { bill } = billInProgress();
  expect([bill.bill_new_type?.bill_type_name, texts('.row-totals')[0]?.match(/R[\d.]+/g)]).toEqual([type, charged]);
  // The draft's own id comes from the appointment's link, as the stored text holds none. The old
  // membership gives way to the new one, or to none where the account pays.
  expect([bill.bill_new_cache_uuid, bill.bill_new_medical_scheme?.medical_scheme_membership_code]).toEqual([
    'd',
    type === 'account' ? undefined : 'NEW',
  ]);
  // The employer comes with the cover in every row, but belongs on the bill for an injury on duty
  // alone.
  expect(bill.bill_new_patient_employer).toEqual(type === 'wca' ? iod : undefined);
});
