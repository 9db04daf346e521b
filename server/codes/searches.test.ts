/*
 * Runs the code searches against a started test server and its seeded catalogue. The search helper
 * turns short field names into those of a family and returns its result rows, and labelOf reduces
 * a row to the code or name that the tables of cases compare. The cases cover matching, ranking,
 * paging, the shape of the answers, prices and the split between disciplines. The expected values
 * depend on the seeded codes, so a change to those lists can require a change here.
 */
import { expect, test } from 'vitest';
import type { Data } from '../../src/models';
import type { TestClient } from '../test/client';
import { startTestServer } from '../test/server';
import { readCodes } from './catalogue';

const PREFIXES = {
  Diagnosis: 'diagnosis',
  Procedure: 'procedure',
  LabCode: 'lab_code',
  Material: 'material',
  Medicine: 'medicine',
};
type Family = keyof typeof PREFIXES;
/**
 * An intersection lets labelOf read the label of every family, although a real row has the fields
 * of one. Lab codes come back with procedure fields and need no member of their own.
 */
type Row = Data<'Diagnosis'> & Data<'Procedure'> & Data<'Material'> & Data<'Medicine'>;

/** `fields` are named without the family's `<prefix>_search_`. */
async function search(client: TestClient, family: Family, fields: object): Promise<Row[]> {
  // For LabCode, "old_value" becomes "lab_code_search_old_value".
  const named = (name: string) => `${PREFIXES[family]}_search_${name}`;
  const query = Object.fromEntries(Object.entries(fields).map(([name, value]) => [named(name), value]));
  // The name of the result field is computed, so it is read by Reflect.get.
  return Reflect.get(await client.get(`${family}Search`, query), named('results'));
}

/**
 * Takes the first label that is present: diagnoses and procedures go by code, products by name.
 */
const labelOf = (row: Row) => row.diagnosis_code ?? row.procedure_code ?? row.material_name ?? row.medicine_name;
/**
 * Each call starts a server of its own, so no case sees what another has done.
 */
const reception = async () => (await startTestServer()).as('reception');

// Each case holds a title, the family, the fields and the exact labels in their expected order.
// Two fields narrow the search together: "019" with "long" leaves 0191 and 0192.
test.each<[string, Family, object, string[]]>([
  ['the beginning of a code', 'Diagnosis', { icd: 'j06' }, ['J06', 'J06.0', 'J06.9']],
  ['a code with its dot', 'Diagnosis', { icd: ' J06.9 ' }, ['J06.9']],
  ['a code without its dot', 'Diagnosis', { criteria: 'j069' }, ['J06.9']],
  ['not the middle of a code', 'Diagnosis', { icd: '06.9' }, []],
  ['"null" as no description', 'Diagnosis', { icd: 'I10', description: 'null' }, ['I10']],
  ['words in any order and case', 'Diagnosis', { description: 'PAIN, low' }, ['M54.5']],
  ['code and description together', 'Diagnosis', { icd: 'J45', description: 'nonallergic' }, ['J45.1']],
  ['a name without its accents', 'Diagnosis', { criteria: "meniere's" }, ['H81.0']],
  ['a letter as a word, not a chapter', 'Diagnosis', { criteria: 'vitamin D' }, ['E55.9', 'D51.9']],
  ['words in the live box', 'Procedure', { code: 'ear wax' }, ['3206']],
  ['code and description together', 'Procedure', { code: '019', description: 'long' }, ['0191', '0192']],
  ['no lab code as a procedure', 'Procedure', { code: '9301' }, []],
  ['a code', 'LabCode', { code: '9301' }, ['9301']],
  ['criteria and description together', 'LabCode', { criteria: 'model', description: 'plaster' }, ['9301']],
  ['no procedure as a lab code', 'LabCode', { code: '0190' }, []],
  ['a strength written together', 'Medicine', { code: '500mg amox' }, ['Amoxicillin 500 mg']],
  ['name and form', 'Medicine', { criteria: 'ibuprofen', description: 'susp' }, ['Ibuprofen 100 mg/5 ml']],
  ['a percent sign as typed', 'Medicine', { criteria: 'mupirocin 2%' }, ['Mupirocin 2%']],
  ['no wildcard in %', 'Medicine', { criteria: 'amox%' }, []],
  ['no wildcard in _', 'Medicine', { criteria: 'am_x' }, []],
  ['no SQL', 'Medicine', { criteria: `" OR 1=1 --'\\` }, []],
  ['a product code', 'Material', { code: '910021' }, ['Crepe bandage 50 mm']],
  ['name and size', 'Material', { criteria: '3/0', description: 'silk' }, ['Silk suture 3/0']],
])('finds %s: %s', async (_, family, fields, expected) => {
  // The comparison is of whole lists, so an extra hit or another order fails too.
  expect((await search(await reception(), family, fields)).map(labelOf)).toEqual(expected);
});

test.each<[Family, string, string]>([
  ['Diagnosis', 'ear', 'T16'],
  ['Procedure', 'ultrasound', '3627'],
  ['Medicine', 'para', 'Paracetamol 500 mg'],
])('%s: the best fit for "%s" comes first', async (family, criteria, first) => {
  // Only the first place is fixed here; what follows it may change with the catalogue.
  expect((await search(await reception(), family, { criteria })).map(labelOf)[0]).toBe(first);
});

// Each word must match more than ten rows of its family, or the second page would be empty and
// prove little.
test.each<[Family, string]>([
  ['Diagnosis', 'acute'],
  ['Procedure', 'consultation'],
  ['LabCode', 'denture'],
  ['Material', 'suture'],
  ['Medicine', 'antibiotic'],
])('%s: pages of ten follow each other without gap or repeat', async (family, criteria) => {
  const client = await reception();
  const page = (current_ctx?: number) => search(client, family, { criteria, current_ctx });
  // The offset counts rows, not pages: 10 starts at the eleventh row.
  const [first, second] = [await page(), await page(10)];
  expect(first).toHaveLength(10);
  // Starting at 5 must give the last five rows of the first page and the first five of the second,
  // which shows that the order is the same from one request to the next.
  expect(await page(5)).toEqual([...first, ...second].slice(5, 15));
  expect(second).not.toContainEqual(first[9]);
  // An offset past the end gives an empty list, not an error.
  expect(await page(1000)).toEqual([]);
});

test('a diagnosis has real flags, and empty texts for what does not apply', async () => {
  const client = await reception();
  // toEqual also fails on an unexpected field that holds a value, so this fixes the whole shape of
  // a diagnosis.
  expect(await search(client, 'Diagnosis', { icd: 'C61' })).toEqual([
    {
      diagnosis_id: expect.any(Number),
      diagnosis_code: 'C61',
      diagnosis_description: 'Malignant neoplasm of prostate',
      diagnosis_pmb_code: '953L',
      diagnosis_valid: true,
      diagnosis_gender: 'M',
      diagnosis_active: true,
      diagnosis_group_name: 'Malignant neoplasms of male genital organs',
      diagnosis_chapter_name: 'Neoplasms',
    },
  ]);
  // The search also finds the codes below E11, but the category itself comes first.
  const [category] = await search(client, 'Diagnosis', { icd: 'E11' });
  expect(category).toMatchObject({ diagnosis_valid: false, diagnosis_gender: '', diagnosis_pmb_code: '' });
});

test('exactly the categories that are subdivided are invalid', () => {
  // Reads the third and the seventh column; a filled seventh one marks an invalid code.
  const rows = readCodes('diagnoses').map(([, , code, , , , mark]) => ({ code, mark }));
  // The added dot keeps a code from counting as its own subdivision: J06 is subdivided because of
  // J06.0, while J06.0 would need a code that begins with "J06.0.".
  const subdivided = rows.filter(({ code }) => rows.some((other) => other.code?.startsWith(`${code}.`)));
  // Both lists are filtered from the same rows and so share their order. A missing mark fails as
  // much as one too many.
  expect(rows.filter(({ mark }) => mark)).toEqual(subdivided);
});

test('a medicine is priced by the unit, and has no value or quantity until a list gives it one', async () => {
  // A value or a quantity in the answer would fail this comparison, because neither is listed.
  expect(await search(await reception(), 'Medicine', { code: 'amoxicillin 500mg' })).toEqual([
    {
      medicine_id: expect.any(Number),
      medicine_code: expect.stringMatching(/^\d{7}$/),
      medicine_name: 'Amoxicillin 500 mg',
      medicine_description: 'Capsules',
      medicine_volume: 15,
      medicine_cost: 1.18,
      medicine_retail: 1.53,
      medicine_type_description: 'Antibiotic',
      medicine_type_code: 'J01',
    },
  ]);
});

// The private price of 0190 is 540.00, and both "null" and an empty number count as private.
// Number 1207 pays 97 %, which is 523.80, and 95 % of that for an earlier year is 497.61. "ABC"
// does not end in a digit, so it pays the lowest share, 90 %.
test.each<[Family, object, number]>([
  ['Procedure', { code: '0190' }, 540],
  ['Procedure', { code: '0190', medical_scheme_number: 'null' }, 540],
  ['Procedure', { code: '0190', medical_scheme_number: '' }, 540],
  ['Procedure', { code: '0190', medical_scheme_number: '1207' }, 523.8],
  ['Procedure', { code: '0190', medical_scheme_number: 'ABC' }, 486],
  ['Procedure', { code: '0190', old_value: true }, 513],
  ['Procedure', { code: '0190', medical_scheme_number: '1207', old_value: true }, 497.61],
  ['LabCode', { code: '9301', medical_scheme_number: '11', old_value: true }, 53.6],
])('%s %j costs %d', async (family, fields, cost) => {
  // The array has one element, so the search must also find exactly one row.
  expect(await search(await reception(), family, fields)).toMatchObject([{ procedure_cost: cost }]);
});

test('every modifier is the first row for its code, and those charged by time have a unit price', async () => {
  const client = await reception();
  // These are the codes that the ModifierExclusion handler answers as modifiers; the two lists
  // have to be changed together.
  for (const code of ['0004', '0005', '0008', '0009', '0011', '0018', '0019', '0036', '1211']) {
    const [row] = await search(client, 'Procedure', { code });
    const isTimed = ['0011', '0036', '1211'].includes(code);
    // A missing row gives undefined as its code and fails, even where no price is expected.
    expect([row?.procedure_code, Number(row?.procedure_cost) > 0]).toEqual([code, isTimed]);
  }
});

test.each([
  ['reception', ['0190']],
  ['otherPractice', ['8101']],
] as const)('%s is offered the procedures of its own discipline', async (role, expected) => {
  const client = await (await startTestServer()).as(role);
  // Both codes are asked for, and the one from the other discipline must add nothing. Promise.all
  // keeps the order of the codes.
  const found = await Promise.all(['0190', '8101'].map((code) => search(client, 'Procedure', { code })));
  expect(found.flat().map(labelOf)).toEqual(expected);
});
