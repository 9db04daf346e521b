/*
 * Runs the health record feature through a client signed in as an administrator, from adding
 * entries to listing and charting them. One person gets three entries, of which one is deleted and
 * one edited, so the last two reads show order, stored text and deletion together. Those reads
 * also depend on the refused requests in between having stored nothing.
 */
import { expect, test } from 'vitest';
import { type Entry, entryAs, entryIn } from '../../src/models/clinical/healthRecord';
import { startAsAdmin } from '../test/accounts';
import type { TestClient } from '../test/client';

/**
 * Measured values are text, because the server keeps them as typed: "72,5" must come back with its
 * comma. Pregnancy status is left out, and the server answers false for it.
 */
const entry = (dos: string, weight = '72,5'): Entry => ({
  electronic_health_record_diagnosis: [{ diagnosis_code: 'J02.9' }],
  electronic_health_record_meta: { electronic_health_record_meta_dos: dos },
  electronic_health_record_blood_pressure: { blood_pressure_systolic: '120', blood_pressure_diastolic: '80' },
  electronic_health_record_bmi: { bmi_weight: weight, bmi_height: '175' },
  electronic_health_record_temperature: { temperature_total: '36.6' },
  electronic_health_record_blood_glucose: { blood_glucose_total: '5' },
  electronic_health_record_urine_level: { urine_level_total: '0' },
  electronic_health_record_smoker_status: { smoker_status_is_smoker: true },
});

async function add(client: TestClient, personId: number, added: Entry) {
  const record = { ...entryAs('new', added), electronic_health_record_new_person_id: personId };
  return (await client.post('ElectronicHealthRecordNew', record)).electronic_health_record_new_id;
}

const edit = (client: TestClient, id: number | string | undefined, fields: object) =>
  client.post('ElectronicHealthRecordEdit', { electronic_health_record_edit_id: id, ...fields });

const REMOVAL = { electronic_health_record_edit_active: false };

test('entries are listed newest first and charted oldest first, as typed and without the deleted', async () => {
  const { admin, idOf } = await startAsAdmin();
  const person = idOf('Ayanda');
  // The latest date goes in first, so a chart in order of insertion would fail the last
  // expectation.
  const changed = await add(admin, person, entry('2024/03/05'));
  await add(admin, person, entry('2024-01-05'));
  const deleted = await add(admin, person, entry('2024-02-05'));
  await edit(admin, deleted, REMOVAL);

  // The new weight tells the two remaining entries apart in the reads below. A description comes
  // back although only a code was sent, since the server stores the catalogue's row.
  expect(entryIn(await edit(admin, changed, entryAs('edit', entry('2024-03-06', '80'))))).toMatchObject({
    electronic_health_record_diagnosis: [{ diagnosis_description: 'Acute pharyngitis, unspecified' }],
    electronic_health_record_bmi: { bmi_id: changed, bmi_weight: '80' },
    electronic_health_record_smoker_status: { smoker_status_is_smoker: true },
    electronic_health_record_pregnancy_status: { pregnancy_status_is_pregnant: false },
  });
  await expect(edit(admin, deleted, entryAs('edit', entry('2024-02-05')))).rejects.toThrow('404');
  // February 2024 has no 30th day, and a weight of one blank is empty once trimmed.
  for (const unfit of [entry('2024-02-30'), entry('2024-02-05', ' ')]) {
    await expect(add(admin, person, unfit)).rejects.toThrow('422');
  }

  const list = await admin.get('ElectronicHealthRecordList', { electronic_health_record_list_person_id: person });
  expect(list.electronic_health_record_list_result?.map((it) => it.electronic_health_record_bmi?.bmi_weight)).toEqual([
    '80',
    '72,5',
  ]);
  expect((await admin.get('ChartBmi', { chart_bmi_person_id: person })).chart_bmi_res).toMatchObject([
    { bmi_weight: '72,5', bmi_timestamp: '2024-01-05T00:00:00' },
    { bmi_weight: '80', bmi_timestamp: '2024-03-06T00:00:00' },
  ]);
});
