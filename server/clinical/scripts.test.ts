/*
 * Publishes prescriptions through the test client and reads them back, both as printed and as
 * listed. The first test alters the persons and memberships between publishing and reading, so its
 * expectations hold only if the reads use the copy stored at publication. The second covers drafts
 * that must be refused.
 */
import { expect, test } from 'vitest';
import type { Data } from '../../src/models';
import { MABENAS, NDLOVUS, startAsAdmin } from '../test/accounts';

/**
 * The patient's first name and the scheme are sent as "Posted", which the server has to replace
 * with its own data.
 */
const draft = (person_id: number, account_uuid = NDLOVUS, script_meta_dos = '2024-01-05'): Data<'ScriptNew'> => ({
  script_new_script_meta: { script_meta_dos, script_meta_is_acute: false },
  script_new_account: { account_uuid },
  script_new_account_dependent: { person_id, person_first_name: 'Posted' },
  script_new_medical_scheme: { medical_scheme_admin: 'Posted' },
  script_new_diagnosis: [{ diagnosis_code: 'J02.9' }],
  script_new_medicine: [{ script_item_name: 'Amoxicillin 500 mg', script_item_qty: '1 box' }],
});

test("a prescription keeps the server's own name and cover, as they were when it was published", async () => {
  const { admin, server, idOf } = await startAsAdmin();
  const publish = async (posted: Data<'ScriptNew'>) =>
    (await admin.post('ScriptNew', posted)).script_new_script?.script_uuid;
  const paperOf = async (uuid?: string) =>
    (await admin.get('ReportScript', { report_script_script_uuid: uuid })).report_script_script;
  const [child, uncovered] = [await publish(draft(idOf('Ayanda'))), await publish(draft(idOf('Dorah'), MABENAS))];
  // Has to run after both are published and before the reads. From here on, a fresh lookup would
  // find the last name "Later" and no cover for anyone.
  server.db.exec(`UPDATE persons SET person_last_name = 'Later'; DELETE FROM memberships`);

  expect(await paperOf(child)).toMatchObject({
    script_script_meta: { script_meta_dos: '2024-01-05', script_meta_is_acute: false },
    script_account_dependent: { person_first_name: 'Ayanda', person_last_name: 'Ndlovu' },
    script_medical_scheme: { medical_scheme_admin: expect.stringContaining('Baobab') },
    script_medical_dependent: { medical_scheme_dependent_code: '02' },
    script_medicine: [{ script_item_qty: '1 box' }],
  });
  // Without cover the scheme is undefined, and JSON leaves out a key whose value is undefined.
  expect(await paperOf(uncovered)).not.toHaveProperty('script_medical_scheme');
  const { script_list_result: rows } = await admin.get('ScriptList', { script_list_account_uuid: NDLOVUS });
  // The uncovered prescription was published later but belongs to the other account, so it must
  // not take the first place here.
  expect(rows?.[0]).toMatchObject({ script_uuid: child, script_item: [{ script_item_qty: '1 box' }] });
});

test("publishing is refused for another account's patient and an unreadable date", async () => {
  const { admin, idOf } = await startAsAdmin();
  // The draft names the `NDLOVUS` account unless told otherwise, and this patient is not in it.
  await expect(admin.post('ScriptNew', draft(idOf('Kabelo')))).rejects.toThrow('404');
  await expect(admin.post('ScriptNew', draft(idOf('Ayanda'), NDLOVUS, 'today'))).rejects.toThrow('422');
});
