/*
 * Checks how saved, read or chosen data is merged into an open account. Edited details go through
 * updateRequest and compositeOfUpdate before withDetails merges them, while the other merges take
 * rows of people directly. The tests share one account, so no merge may change it. toEqual ignores
 * keys that are undefined, so dropped values are simply absent from what is expected.
 */
import { expect, test } from 'vitest';
import type { Composite } from '../../models/accounts/account';
import { withDetails, withOwnCover, withPeople, withPerson, withSavedPeople } from './accountMerges';
import { compositeOfUpdate, updateRequest } from './accountRequests';

/**
 * row() sets neither this nor the status, so where they turn up in a result, they come from the
 * patient already held.
 */
const employer = { patient_employer_person: { person_id: 1 } };
const status = { person_status_name: 'active' };

const ann = {
  person_id: 1,
  person_first_name: 'Ann',
  person_middle_names: 'May',
  person_status: status,
  medical_scheme_dependent_id: 11,
  medical_scheme_dependent_code: '00',
  medical_scheme_dependent_main: true,
  medical_scheme_dependent_patient_employer: employer,
};

const account: Composite = {
  account_account: { account_id: 3, account_uuid: '12@000123', account_file_ref: 'F1' },
  account_dependent: [ann],
  account_medical_scheme: { medical_scheme_id: 4, medical_scheme_plan: 'Core', medical_scheme_dependent_code: '00' },
  account_phone: [{ phone_number: '0110000000' }],
  account_email: [{ email_address: 'old@example.org' }],
  account_location: { pos_id: 12, pos_location: 'Rooms' },
  account_doctor: { practice_contact_id: 5 },
  account_status: { account_status_name: 'active' },
};

/**
 * The id is text here but a number in `ann`, so a row finds its person only because isSameId
 * accepts both forms.
 */
const row = (id: number, code?: string, main?: boolean) => ({
  medical_scheme_dependent_person_id: String(id),
  medical_scheme_dependent_person_first_name: `Person ${id}`,
  medical_scheme_dependent_code: code,
  medical_scheme_dependent_main: main,
});

/** The dependant code and main flag of the patient, then of the membership. */
const coverOf = ({ account_dependent, account_medical_scheme }: Composite) =>
  [account_dependent?.[0], account_medical_scheme].map((holder) => [
    holder?.medical_scheme_dependent_code,
    holder?.medical_scheme_dependent_main,
  ]);

test('saved details replace what the form holds, emptied values too, and keep what it does not', () => {
  const before = structuredClone(account);
  // Without a scheme, emails or doctor here, those of the account must go. The main flag turns
  // false although `ann` had it, as there is no membership left.
  const details = { header: { account_file_ref: '' }, people: [row(1)], phones: [{ phone_number: '0820000000' }] };
  const request = updateRequest({ ...details, locationId: 7 }, account, { phones: account.account_phone });
  // Location 7 also replaces the 12 in the reference, and comes without a name because the request
  // holds only its id.
  expect(withDetails(account, compositeOfUpdate(request))).toEqual({
    account_account: { account_id: 3, account_uuid: '7@000123', account_file_ref: '' },
    account_dependent: [
      {
        person_id: 1,
        person_first_name: 'Person 1',
        person_status: status,
        medical_scheme_dependent_main: false,
        medical_scheme_dependent_patient_employer: employer,
      },
    ],
    account_phone: [{ phone_number: '0820000000' }],
    account_location: { pos_id: 7 },
    account_status: account.account_status,
  });
  expect(account).toEqual(before);
});

test("after the code dialog, the membership is flat and carries the viewed patient's code", () => {
  const scheme = {
    medical_scheme_admin: { medical_scheme_admin_id: 2, medical_scheme_admin_name: 'Karoo' },
    medical_scheme_plan: { medical_scheme_plan_name: 'Plus', medical_scheme_plan_med_number: '1408' },
  };
  const request = updateRequest({ header: {}, scheme, people: [row(1, '00', true)] }, account, {});
  // Person 1 comes second, so their cover must be found by person id: 01 and false, not the 00 and
  // true of the first row.
  const coded = { ...request, patient_edit_medical_dependent: [row(2, '00', true), row(1, '01', false)] };
  expect(withDetails(account, compositeOfUpdate(coded)).account_medical_scheme).toMatchObject({
    medical_scheme_id: 4,
    medical_scheme_admin: 'Karoo',
    medical_scheme_med_number: '1408',
    medical_scheme_dependent_code: '01',
    medical_scheme_dependent_main: false,
  });
});

// Each case ends with the expected code and main flag, gathered into `cover`. In the last,
// withOwnCover finds the row of person 2: its 03 wins over the membership's 00, and its flag fills
// in for the one the membership lacks.
test.each<[string, () => Composite, string | undefined, boolean]>([
  ['a dependant who is chosen', () => withPerson(account, row(2, '01'), []), '01', false],
  ['a person without cover who is chosen', () => withOwnCover(withPerson(account, row(2), [])), undefined, false],
  ['a patient whose cover was saved', () => withSavedPeople(account, [row(2, '00', true), row(1, '05')]), '05', false],
  ['a patient whose cover was read', () => withPeople(account, [row(2, '01'), row(1, '07', true)]), '07', true],
  [
    'a patient who comes without a main flag',
    () =>
      withOwnCover({
        ...account,
        account_dependent: [{ person_id: 2 }],
        account_medical_dependent: [row(2, '03', true)],
      }),
    '03',
    true,
  ],
])('%s and the membership carry the same cover', (_who, merged, ...cover) => {
  expect(coverOf(merged())).toEqual([cover, cover]);
});

test('saved people keep the status and employer that their form does not hold', () => {
  // May is expected to go, since a value missing from the saved row still replaces the one held.
  expect(withSavedPeople(account, [row(1, '00', true)]).account_dependent).toEqual([
    { ...ann, person_first_name: 'Person 1', person_middle_names: undefined },
  ]);
});

test('a plan without a pricing number does not inherit that of the plan before', () => {
  // The new membership is spread over this one, so 1105 goes only if the flattened scheme has that
  // key with an undefined value.
  const before = { ...account, account_medical_scheme: { medical_scheme_med_number: '1105' } };
  const scheme = { medical_scheme_plan: { medical_scheme_plan_name: 'Plus' } };
  const request = updateRequest({ header: {}, scheme, people: [row(1, '00', true)] }, before, {});
  const { account_medical_scheme } = withDetails(before, compositeOfUpdate(request));
  expect(account_medical_scheme?.medical_scheme_med_number).toBeUndefined();
});
