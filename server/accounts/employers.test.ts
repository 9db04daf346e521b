/*
 * Follows one person's employer entries through adding, editing and removal, and checks the people
 * list at the start and the end of that path. The steps build on each other: the edit and the
 * removal both send back what the second read of the list gave.
 */
import { expect, test } from 'vitest';
import { peopleList, startAsAdmin } from '../test/accounts';

test("the people list carries a person's newest entry, as changed, and the one before once that is removed", async () => {
  const { admin, idOf } = await startAsAdmin();
  const newest = async () => (await peopleList(admin, '2@000106'))[0]?.medical_scheme_dependent_patient_employer;
  const first = await newest();
  await admin.post('PatientEmployerNew', {
    patient_employer_new_person: { person_id: idOf('Solomon') },
    patient_employer_new_employer: first?.patient_employer_employer,
    patient_employer_new_employer_claim: { employer_claim_number: 'C2', employer_claim_injury_date: '2024/03/07' },
  });
  const second = await newest();
  // Employer and claim both go back with their ids, because the server looks an entry up by the
  // pair.
  const edit = {
    patient_employer_edit_employer: second?.patient_employer_employer,
    patient_employer_edit_employer_claim: { ...second?.patient_employer_employer_claim, employer_claim_number: 'C3' },
  };
  await admin.post('PatientEmployerEdit', edit);
  const query = { patient_employer_list_person_id: idOf('Solomon') };
  expect((await admin.get('PatientEmployerList', query)).patient_employer_list_result).toMatchObject([
    { patient_employer_employer_claim: { employer_claim_number: 'C3', employer_claim_injury_date: '2024-03-07' } },
    { patient_employer_employer_claim: { employer_claim_number: 'IOD-771204' } },
  ]);

  // The flag is the string 'false'. With the added entry gone, the first one is the newest again.
  await admin.post('PatientEmployerEdit', { ...edit, patient_employer_edit_active: 'false' });
  expect(await newest()).toEqual(first);
});
