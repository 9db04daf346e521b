/*
 * Checks what a repeated bill takes from its original and what it leaves as it is on the screen.
 * The first tests call copyOfBill and copyInto directly on one shared original. The long one goes
 * through the Repeat list and answers the server requests in turn, because the copy is completed
 * step by step. The last covers fetchCopy, with answers that cannot be read and one that can.
 */
import { expect, test, vi } from 'vitest';
import { click, consoleLines, host, storeSession } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { find } from '../../toolkit';
import { controller } from '../../utils';
import { main } from '../shell/main';
import { copyInto, copyOfBill, fetchCopy } from './billCopy';
import { type BillData, billInProgress } from './billInProgress';

const parties: BillData = {
  bill_new_type: { bill_type_id: 1, bill_type_name: 'wca' },
  bill_new_account: { account_uuid: '1@OLD' },
  bill_new_account_dependent: { person_id: 1 },
  bill_new_medical_dependent: { person_id: 1 },
  bill_new_medical_scheme: { medical_scheme_plan: 'Core' },
  bill_new_patient_employer: {},
};

/**
 * Besides its content it has ids, a draft, flags and a schedule, so a copy that kept one of them
 * would fail the comparison below.
 */
const original: BillData = {
  ...parties,
  bill_new_bill_meta: {
    bill_meta_dos: '2024-01-01',
    bill_meta_lab_ref: 'L-1',
    bill_meta_pre_auth: 'P-1',
    bill_meta_bill_uuid: 'old',
  },
  bill_new_diagnosis: [{ diagnosis_code: 'J06.9' }],
  bill_new_procedure: [{ bill_item_code: '0190', bill_item_uuid: 'kept' }, { bill_item_code: '0191' }],
  bill_new_bill: { bill_uuid: 'old' },
  bill_new_bill_edit: { bill_edit_bill_id: 4 },
  bill_new_cache_uuid: 'draft',
  bill_new_trigger_bill_type: true,
  bill_new_duplicate: true,
  bill_new_schedule: 9,
};

test('a copy is dated today, and keeps nothing of its original’s identity', () => {
  // The text has no offset and is read as local time, so the local day is 30 June in whatever zone
  // the test runs.
  vi.setSystemTime('2025-06-30T13:00');
  // Fields that are missing and fields set to undefined are alike to toEqual. Lists that the
  // original lacks come out empty, and a line without an id gets one of ten characters.
  expect(copyOfBill(original)).toEqual({
    ...parties,
    bill_new_bill_meta: { bill_meta_dos: '2025-06-30', bill_meta_lab_ref: 'L-1', bill_meta_pre_auth: 'P-1' },
    bill_new_diagnosis: [{ diagnosis_code: 'J06.9' }],
    bill_new_procedure: [
      expect.objectContaining({ bill_item_code: '0190', bill_item_uuid: 'kept' }),
      expect.objectContaining({ bill_item_code: '0191', bill_item_uuid: expect.stringMatching(/^.{10}$/) }),
    ],
    bill_new_material: [],
    bill_new_medicine: [],
  });
});

const numbers = { bill_meta_lab_ref: 'L-1', bill_meta_pre_auth: 'P-1' };
const noNumbers = { bill_meta_lab_ref: '', bill_meta_pre_auth: '' };

// The original is for person 1. For the same person its reference numbers come along; for person 2
// they are emptied.
test.each([
  [1, numbers],
  [2, noNumbers],
])('a copy for person %i keeps whom and what the bill on the screen is for', (person_id, header) => {
  const captured = {
    bill_new_bill_meta: { bill_meta_dos: '2025-06-27', bill_meta_pre_auth: 'P-2' },
    bill_new_type: { bill_type_id: 2 },
    bill_new_account_dependent: { person_id },
    bill_new_cache_uuid: 'resumed',
    bill_new_trigger_bill_type: true,
    bill_new_schedule: 7,
  };
  const copy = copyInto(captured, original);
  // The captured P-2 gives way in both cases, to P-1 or to an empty text, while the captured date
  // stays.
  expect(copy).toMatchObject({ ...captured, bill_new_bill_meta: { ...header, bill_meta_dos: '2025-06-27' } });
  // The captured bill has none of these, and those of the original must not slip in.
  expect([copy.bill_new_medical_dependent, copy.bill_new_medical_scheme, copy.bill_new_patient_employer]).toEqual([
    undefined,
    undefined,
    undefined,
  ]);
  expect(copy.bill_new_procedure).toHaveLength(2);
});

test('a correction that is copied into becomes a bill of its own, and retires the draft that it came from', () => {
  const captured = {
    bill_new_bill_edit: { bill_edit_bill_id: 4 },
    bill_new_schedule: 7,
    bill_new_cache_uuid: 'resumed',
  };
  // Schedule 7 goes together with the edit; in the test above, without an edit, it stays.
  const copy = copyInto(captured, original);
  expect([copy.bill_new_bill_edit, copy.bill_new_schedule, copy.bill_new_cache_uuid]).toEqual([
    undefined,
    undefined,
    'resumed',
  ]);
});

test.each([
  ['BillNewMedical', 'New'],
  ['BillNewAccount', undefined],
] as const)(
  'a visit repeated from %s takes the place and the day of its draft, and is not booked where the practice no longer is',
  (page, plan) => {
    storeSession();
    vi.spyOn(controller('UserPrivilege'), 'holds').mockReturnValue(true);
    host();
    const patient = { person_id: 1, medical_scheme_dependent_id: 3 };
    const resumed = { bill_new_cache_uuid: 'resumed', bill_new_schedule: 7 };
    const visit = { bill_meta_dos: '2024-02-22' };
    controller('App').init(page, {
      billNew: {
        ...resumed,
        bill_new_bill_meta: visit,
        bill_new_account_dependent: patient,
        bill_new_medical_dependent: patient,
      },
    });
    click('Repeat');
    answer('BillList', { bill_list_token: 1, bill_list_results: [{ bill_bill: { bill_uuid: 'b' } }] });
    find(document, '.bill-row').click();
    // Matches pos_id 3 below, the place that replaces the closed one.
    main.location = '3';
    const bill_meta_att_doc = { practice_id: 9, practice_name: 'Dr Gone', practice_number: '0000009' };
    // Neither this doctor nor this place is in the lists that are answered further down.
    const bill_new_bill_meta = { bill_meta_att_doc, bill_meta_pos_id: 9, bill_meta_pos: 'Closed' };
    // The patient had no cover then, and has it now. So the visit is billed as was chosen for the draft.
    const bill_blob = JSON.stringify({ ...original, bill_new_type: { bill_type_id: 2 }, bill_new_bill_meta });
    lastRequest('Bill').answer([{ bill_blob }]);
    const row = {
      medical_scheme_dependent_person_id: 1,
      medical_scheme_dependent_medical_scheme: { medical_scheme_plan_id: 2, medical_scheme_plan: 'New' },
    };
    // The plan comes from this answer, not from the original's Core, and reaches the bill on the
    // medical page but not on the account page.
    answer('MedicalSchemeDependentList', { medical_scheme_dependent_list_result: [row] });
    const { bill_new_medical_scheme: scheme } = billInProgress().bill;
    expect([main.navigation.cache.currentController, scheme?.medical_scheme_plan]).toEqual([page, plan]);
    const doctor = () => find<HTMLInputElement>(document, '#bill_meta_att_doc').value;
    // Dr Gone is not carried over: the field stays empty until the contacts and the account have
    // been answered.
    expect(doctor()).toBe('');
    answer('PracticeContact', {
      practice_contact_result: [{ practice_contact_id: 1, practice_contact_doctor_last_name: 'Own' }],
    });
    answer('AccountFull', { account_full_res: [] });
    expect(doctor()).toBe('DR  OWN');
    for (const read of requestsFor('Pos')) read.answer({ pos_result: [{ pos_id: 3, pos_location: 'Annex' }] });
    // Draft, schedule and day are still those of the resumed bill, while the diagnosis comes from
    // the repeated one.
    expect(billInProgress().bill).toMatchObject({
      ...resumed,
      bill_new_diagnosis: [{ diagnosis_code: 'J06.9' }],
      bill_new_bill_meta: { ...visit, bill_meta_pos_id: 3, bill_meta_pos: 'Annex' },
    });
    expect(find<HTMLInputElement>(document, '#bill_meta_pos').value).toBe('Annex');
  },
);

test('a fetched copy has the account as it is now, and a bill that cannot be read opens nothing', () => {
  host();
  const onCopy = vi.fn();
  // First an empty answer, then a text that is not JSON. Inside the loop, the name answer hides
  // the imported helper.
  for (const answer of [[], [{ bill_blob: '{' }]]) {
    fetchCopy({ bill_uuid: 'b' }, onCopy);
    lastRequest('Bill').answer(answer);
  }
  expect(onCopy).not.toHaveBeenCalled();
  expect(consoleLines()[0]).toContain('could not be read');

  fetchCopy({ bill_uuid: 'b' }, onCopy);
  // The account sent beside the blob wins over the older one inside it.
  lastRequest('Bill').answer([{ bill_blob: JSON.stringify(original), bill_account: { account_uuid: '2@NEW' } }]);
  expect(onCopy.mock.lastCall?.[0].bill_new_account).toEqual({ account_uuid: '2@NEW' });
});
