/*
 * Checks the rules for a new or updated account before it is sent, and what is made of a refusal:
 * its reason and another reference.
 */
import { expect, test } from 'vitest';
import { utils } from '../../utils';
import { createRequest, faultOfNew, faultOfUpdate, nextReference, refusalIn } from './accountRequests';

const scheme = { medical_scheme_membership_code: '1' };
const withCodes = (...codes: (string | undefined)[]) => codes.map((code) => ({ medical_scheme_dependent_code: code }));

// Codes that are both missing are no repeat, so two people without a scheme pass. An update needs
// just one code with its scheme, a new account one for each person.
test.each([
  [faultOfNew, scheme, ['00', '01'], undefined],
  [faultOfNew, undefined, [undefined, undefined], undefined],
  [faultOfNew, scheme, ['00', undefined], 'Dependants missing codes.'],
  [faultOfNew, scheme, ['00', '00'], 'There are multiple dependants with same dependant code.'],
  [faultOfNew, undefined, ['00'], 'There are scheme dependants but no scheme.'],
  [faultOfUpdate, undefined, ['00'], 'There are scheme dependants but no scheme.'],
  [faultOfUpdate, scheme, [undefined], 'There is a scheme but no scheme dependants.'],
])('a scheme and the codes of its people must go together (%#)', (faultOf, scheme, codes, message) => {
  expect(utils.stringz.get(faultOf({ scheme, people: withCodes(...codes) }) ?? '')).toBe(message);
});

test.each([
  [4, '4@1001'],
  [undefined, '1001'],
])('a new account at location %s has the reference %s', (locationId, account_uuid) => {
  expect(createRequest({ header: { account_uuid: '1001' }, people: [], locationId })).toMatchObject({
    patient_new_account: { account_uuid },
    patient_new_pos_id: locationId,
  });
});

// Leading digits are counted up, so 0099 loses its zeros and 12B its letter. The long one is
// beyond exact Number range and needs BigInt. A12 starts with no digit, so only the shape of its
// generated offer is checked.
test.each([
  ['0099', /^100$/],
  ['12B', /^13$/],
  ['90071992547409930', /^90071992547409931$/],
  ['A12', /^[0-9a-f]{10}$/],
])('in place of the reference %s, another is offered', (taken, offer) => {
  expect(nextReference(taken)).toMatch(offer);
});

test('a refusal is known by its position alone', () => {
  // With 77 spaces the reason starts one character too early, and with none the text ends before
  // position 78.
  const errors = [78, 77, 0].map((position) => `${' '.repeat(position)}person details - error`);
  expect(errors.map(refusalIn)).toEqual(['person details', undefined, undefined]);
});
