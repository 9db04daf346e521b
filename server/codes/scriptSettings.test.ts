/*
 * Saves both settings twice for one practice through the server, then reads them back as that
 * practice and as another.
 */
import { expect, test } from 'vitest';
import type { TestClient } from '../test/client';
import { startTestServer } from '../test/server';

test('a practice keeps one SEP setting and one setting for each plan, apart from every other practice', async () => {
  const server = await startTestServer();
  const [own, other] = [await server.as('admin'), await server.as('otherPractice')];
  // The second round must overwrite the first, so it ends with the settings switched off.
  for (const shown of [true, false]) {
    await own.post('ScriptSep', { script_sep_display: shown });
    const medical_scheme_script_zero = { script_zero_display: shown, script_zero_calculate: true };
    await own.post('PracticeScriptZero', {
      practice_script_zero_scheme_script_zero: [{ medical_scheme_med_number: '1105', medical_scheme_script_zero }],
    });
  }

  // Reduces both answers to what the test compares: the SEP flags, and the names of the plans
  // whose prices are hidden.
  async function settingsOf(client: TestClient) {
    const sep = (await client.get('PracticeScriptSep')).practice_script_sep_result;
    const plans = (await client.get('PracticeScriptZero')).practice_script_zero_scheme_script_zero;
    return {
      sep: sep?.map((row) => row.script_sep_display),
      hidden: plans
        ?.filter((row) => !row.medical_scheme_script_zero?.script_zero_display)
        .map((row) => row.medical_scheme_plan),
    };
  }
  // A second row for the practice would show here as [true, false].
  expect(await settingsOf(own)).toEqual({ sep: [false], hidden: ['Baobab Family'] });
  // Without a stored setting the SEP list is empty, while each plan counts as shown.
  expect(await settingsOf(other)).toEqual({ sep: [], hidden: [] });
});
