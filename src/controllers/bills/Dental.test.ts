/*
 * Drives the tooth dialog through the page as a dentist would and checks the lines that come back.
 * The helper route() sets up the session and the list of codes, opens the dialog and returns the
 * spy that stands for the caller; choose() and click() then work the controls. As a line costs
 * 100, its quantity can be read off the amount: two teeth give 200.00.
 */
import { expect, test, vi } from 'vitest';
import { click, storeSession, texts } from '../../test/page';
import { lastRequest } from '../../test/server';
import { find, findAll } from '../../toolkit';
import { newController, utils } from '../../utils';
import type { Line } from './lines';
import { billTypeMedical } from './payer';
import { toothText } from './teeth';

const line = (code: string, bill_item_type = 'procedure') => ({
  bill_item_id: code,
  bill_item_code: code,
  bill_item_cost: 100,
  bill_item_type,
});

/**
 * The session and the answered code list must both be in place before routing, or the lines would
 * pass straight through. In these tests 8341 is the one code that asks for teeth.
 */
function route(lines: Line[], practice_discipline_code = '054') {
  storeSession({ employer_practice: { practice_discipline_code } });
  const [dental, cb] = [newController('Dental'), vi.fn()];
  dental.handleCacheDentalInclusion();
  lastRequest('DentalInclusion').answer([{ dental_inclusion_code: '8341' }]);
  dental.handleRouteBillItem(lines, { bill_new_type: billTypeMedical() }, cb);
  return cb;
}

function choose(...selectors: string[]): void {
  for (const selector of selectors) find(document, selector).click();
}

const tooth = (number: number) => `.dental-tooth[data-arg="${number}"]`;
const lineSwitch = (index: number) => `#dentalmetanew-procedure input[data-arg="${index}"]`;

// Each row fails one of the three conditions for the dialog: the discipline, the code list or the
// line's type.
test.each<[string, Line[], string]>([
  ['a doctor', [line('8341')], '014'],
  ['a code that needs no teeth', [line('8101')], '054'],
  ['a material', [line('8341', 'material')], '054'],
])('%s passes without the dialog', (_, lines, discipline) => {
  expect(route(lines, discipline)).toHaveBeenCalledExactlyOnceWith(null, lines);
});

test('each Apply starts from nothing and reaches only the lines that are on; a line without teeth leaves as it came', () => {
  const cb = route([line('8341'), line('8342'), line('8101')]);
  choose(lineSwitch(0), lineSwitch(1));
  // Two lines are on but no tooth is chosen, so Apply is not offered yet.
  expect(texts('#dentalmetanew-controls-apply')).toEqual([]);
  // Tooth 13 is clicked twice, which takes it off again, so 11 and 12 remain.
  choose(tooth(11), tooth(12), tooth(13), tooth(13), '#dental_meta_mesial', '#dental_meta_occlusal');
  click('Apply Changes');
  expect(findAll(document, 'dialog :is(:checked, .selected)')).toEqual([]);

  choose(lineSwitch(1), '#dental_meta_chart_type', tooth(55));
  click('Apply Changes');
  choose('#dentalmetanew-selectall input');
  click('Save Changes');

  const entry = {
    dental_meta_tooth_11: true,
    dental_meta_tooth_12: true,
    dental_meta_mesial: true,
    dental_meta_occlusal: true,
  };
  const saved: Line[] = cb.mock.lastCall?.[1];
  expect(saved.map((each) => [each.bill_item_scheme_liable, each.bill_item_dental_meta])).toEqual([
    ['200.00', [entry]],
    ['300.00', [entry, { dental_meta_tooth_55: true }]],
    ['100.00', undefined],
  ]);
});

test('two fillings of one code each get their own tooth', () => {
  const cb = route([line('8341'), line('8341')]);
  choose(lineSwitch(0), tooth(16));
  click('Apply Changes');
  choose(lineSwitch(1), tooth(26));
  click('Save Changes');
  expect(cb.mock.lastCall?.[1]).toMatchObject([
    { bill_item_qty: 1, bill_item_dental_meta: [{ dental_meta_tooth_16: true }] },
    { bill_item_qty: 1, bill_item_dental_meta: [{ dental_meta_tooth_26: true }] },
  ]);
});

test('Select All selects; Undo takes the teeth off and leaves the quantity; the cross adds nothing, and says so', async () => {
  const cb = route([line('8341')]);
  choose('#dentalmetanew-selectall input', tooth(12), tooth(11), '#dental_meta_mesial', '#dental_meta_occlusal');
  click('Apply Changes');
  // The surfaces were clicked M first, yet O is shown first: their order does not follow the
  // clicks.
  expect(texts('.bill-item-note')).toEqual(['Tooth : 12, 11 - Surface : O, M']);
  click('Undo');
  expect([texts('.bill-item-note'), texts('.bill-item .cell-number')]).toEqual([[], ['2']]);
  choose('.close-cross');
  await vi.waitFor(() => expect(texts('#popup p')).toEqual(['8341']));
  expect(cb).not.toHaveBeenCalled();
});

test('Save keeps the teeth that are chosen but not yet applied, once a line is on for them', () => {
  const cb = route([line('8341'), line('8342')]);
  choose(tooth(26), tooth(36));
  click('Save Changes');
  // Save tries to apply first. Without a line that fails, so the dialog stays and the caller hears
  // nothing.
  expect([texts('#dentalmetanew-validation'), cb.mock.calls]).toEqual([['Please select a procedure.'], []]);
  choose(lineSwitch(0));
  click('Save Changes');
  // The empty object asks nothing of the second line except that it is there.
  expect(cb.mock.lastCall?.[1]).toMatchObject([
    { bill_item_qty: 2, bill_item_dental_meta: [{ dental_meta_tooth_26: true, dental_meta_tooth_36: true }] },
    {},
  ]);
});

test('a single line needs no switch for its first teeth, but for more', () => {
  const cb = route([line('8341')]);
  choose(tooth(26));
  // From here on the line has teeth, so the exception for a single bare line no longer helps tooth
  // 36.
  click('Apply Changes');
  choose(tooth(36));
  click('Save Changes');
  expect([texts('#dentalmetanew-validation'), cb.mock.calls]).toEqual([['Please select a procedure.'], []]);
  // Undo drops the pending tooth 36 as well as the applied 26, so 36 has to be chosen again.
  click('Undo');
  choose(tooth(36));
  click('Save Changes');
  expect(cb.mock.lastCall?.[1]).toMatchObject([{ bill_item_dental_meta: [{ dental_meta_tooth_36: true }] }]);
});

test('a tooth that is chosen again counts once, and takes the new surfaces to the ones that it has', () => {
  const cb = route([line('8341')]);
  choose(lineSwitch(0), tooth(26), tooth(36), '#dental_meta_occlusal');
  click('Apply Changes');
  // Distal is switched on and off again. Tooth 26 is already counted, so the quantity stays 2; as
  // its surfaces now differ from those of 36, the text lists the two apart.
  choose(lineSwitch(0), tooth(26), '#dental_meta_mesial', '#dental_meta_distal', '#dental_meta_distal');
  click('Save Changes');
  const [saved = {}] = cb.mock.lastCall?.[1] ?? [];
  expect(saved).toMatchObject({ bill_item_qty: 2, bill_item_scheme_liable: '200.00' });
  const shown = utils.stringz.bindStringsToUi(toothText(saved));
  expect(shown).toBe('Tooth : 26 - Surface : O, M <br/>Tooth : 36 - Surface : O ');
});

// The text "false" is truthy in JavaScript, so a plain truth test would show tooth 27 too.
test("a payment's line shows its teeth, also when its flags have come back as texts", () => {
  const entries = JSON.parse(
    '[{"dental_meta_tooth_26":"true","dental_meta_tooth_27":"false"},{"dental_meta_buccal":true}]',
  );
  expect(utils.stringz.bindStringsToUi(toothText({ bill_item_dental_meta: [], pay_item_dental_meta: entries }))).toBe(
    'Tooth : 26 <br/>Tooth :  - Surface : B ',
  );
});
