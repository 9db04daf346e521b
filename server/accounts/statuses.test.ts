/*
 * Posts status changes and removals as an administrator, then reads accounts and people back to
 * see what took effect. The tests cover the refusal by bills, the extra permission for
 * reactivating, and the reuse of a removed account's reference. Each calls startAsAdmin for itself
 * and then depends on the order of its own posts.
 */
import { expect, test } from 'vitest';
import { accountRow, composites, MANDLAS, NDLOVUS, peopleList, startAsAdmin } from '../test/accounts';

const status = (reference: string, word: string) => ({
  account_status_new_account_uuid: reference,
  account_status_new_status: word,
});

test('bills keep an account and a person from being inactivated or removed', async () => {
  const { admin, idOf } = await startAsAdmin();
  const person = (name: string) =>
    admin.post('PersonStatusNew', { person_status_new_person_id: idOf(name), person_status_new_status: 'inactive' });
  // A refusal by bills is a field of an ordinary answer, so the post resolves and nothing is
  // thrown.
  expect((await admin.post('AccountStatusNew', status(NDLOVUS, 'inactive'))).account_status_new_err).toBe(
    'bills exist',
  );
  expect(
    (await admin.post('AccountRemoveNew', { account_remove_new_account_uuid: NDLOVUS })).account_remove_new_err,
  ).toBe('bills exist');
  expect((await person('Nokuthula')).person_status_new_err).toBe('bills exist');
  expect(await peopleList(admin, NDLOVUS, true)).toHaveLength(3);

  // Nandi has no bills in the way. The flagged list then holds three people, and the plain one
  // shows the inactive person as its fourth.
  await person('Nandi');
  expect(await peopleList(admin, MANDLAS, true)).toHaveLength(3);
  expect((await peopleList(admin, MANDLAS))[3]?.medical_scheme_dependent_person_status?.person_status_name).toBe(
    'inactive',
  );
});

test('the privilege inactivates an account, but reactivating takes the permission too', async () => {
  const { admin, server } = await startAsAdmin();
  const statusNow = async () => (await composites(admin, MANDLAS))[0]?.account_status?.account_status_name;
  // The flag is changed behind the running session, which works because the handler reads it from
  // the database at each reactivation.
  server.db.exec('UPDATE users SET app_permission_is_qov_admin = 0');
  await admin.post('AccountStatusNew', status(MANDLAS, 'inactive'));
  await expect(admin.post('AccountStatusNew', status(MANDLAS, 'reactive'))).rejects.toThrow('403');
  // Shows that the 403 came before anything was written.
  expect(await statusNow()).toBe('inactive');
  server.db.exec('UPDATE users SET app_permission_is_qov_admin = 1');
  await admin.post('AccountStatusNew', status(MANDLAS, 'reactive'));
  expect(await statusNow()).toBe('active');
});

test('a removed account is found nowhere, and can be made again', async () => {
  const { admin, idOf } = await startAsAdmin();
  // Read before the removal, because the dependents are needed below to make the account again.
  const [account] = await composites(admin, MANDLAS);
  // Without a recorded view, the later check of the view list would pass for lack of any entry.
  await admin.post('AccountViewNew', {
    account_view_new_account_uuid: MANDLAS,
    account_view_new_person_id: idOf('Mandla'),
  });
  await admin.post('AccountRemoveNew', { account_remove_new_account_uuid: MANDLAS });
  expect((await admin.get('PatientSearch', { patient_search_account_uuid: MANDLAS })).patient_search_results).toEqual(
    [],
  );
  expect(JSON.stringify(await admin.get('AccountViewList'))).not.toContain('Mandla');

  await admin.post('PatientNew', {
    patient_new_account: { account_uuid: MANDLAS },
    patient_new_pos_id: 1,
    patient_new_account_dependent: account?.account_dependent?.map(accountRow),
  });
  // The removed row stays in the table, so exactly one result shows that it does not return beside
  // the new account.
  expect(await composites(admin, MANDLAS)).toHaveLength(1);
});
