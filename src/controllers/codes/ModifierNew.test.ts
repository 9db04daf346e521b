/*
 * Drives the modifier dialog through the page: a test opens it on a small bill, flips switches,
 * types into inputs and answers the recorded requests by hand. It then looks at the texts on the
 * page, or at the lines that Apply hands to the callback. Since a lookup stays open until the test
 * answers it, late, failed and reordered answers can be played through. A few tests also call the
 * ranking and splitting functions directly.
 */
import { expect, test, vi } from 'vitest';
import type { Data } from '../../models';
import { click, consoleLines, enter, host, storeSession, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { find, findAll } from '../../toolkit';
import { newController } from '../../utils';
import type { Line } from '../bills/lines';
import { billTypeMedical } from '../bills/payer';
import { rankedLines, splitModifierCodes, withoutRanks } from './modifierChoice';
import type { Modifiers } from './modifierRules';

/**
 * Lines with 0145 or 0146 are set aside and take no modifier. 0018 is marked as a modifier itself,
 * so splitModifierCodes turns it into a switch.
 */
const exclusions = [
  { modifier_exclusion_code: '0145' },
  { modifier_exclusion_code: '0146' },
  { modifier_exclusion_code: '0018', modifier_exclusion_is_modifier: true },
];
/**
 * Practice 77 differs from the session's practice 55, so this doctor counts as an outside one.
 */
const doctor = (surname: string) => ({
  modifier_ass_doc_mp_number: 'MP1',
  modifier_ass_doc_practice_number: '77',
  modifier_ass_doc_first_name: 'A',
  modifier_ass_doc_surname: surname,
});

/**
 * The code doubles as the id, so two lines made with the same code share one switch in the dialog.
 */
const line = (code: string, bill_item_value: number | string, bill_item_modifier?: Modifiers): Line => ({
  bill_item_id: code,
  bill_item_code: code,
  bill_item_value,
  bill_item_modifier,
});

/**
 * Opens the dialog and answers the exclusions at once, since nothing is drawn before they arrive.
 * `bill_new_procedure` is spread last, so `more` cannot replace the lines.
 */
function open(bill_new_procedure: Line[], modifier?: Modifiers, more: Data<'BillNew'> = {}) {
  const cb = vi.fn<(error: null, lines: Line[]) => void>();
  host();
  const bill = { bill_new_type: billTypeMedical(), ...more, bill_new_procedure };
  newController('ModifierNew').handleSetView({ bill: () => bill, modifier }, cb);
  lastRequest('ModifierExclusion').answer(exclusions);
  // Applies if the dialog is still there, then returns the lines of the latest callback, or
  // undefined while Apply has not gone through. The check lets a test call it again after a
  // waiting Apply has closed the dialog.
  return () => {
    if (document.querySelector('dialog')) click('Apply Modifier');
    return cb.mock.lastCall?.[1];
  };
}

/**
 * Clicks in the order given, which matters because 0004 counts only what was asked for before it.
 */
function flip(...ids: string[]): void {
  for (const id of ids) find(document, `#${id}`).click();
}

const message = () => texts('#modifier-validation');
const codes = () => texts('#modifiernew-procedure .bill-item .cell-code');
/** A search for a code finds longer ones too. */
const found = (procedure_code: string, procedure_cost: number) => ({
  procedure_search_results: [
    { procedure_id: 901, procedure_code: `${procedure_code}1`, procedure_name: 'Other', procedure_cost: 1 },
    { procedure_id: 900, procedure_code, procedure_name: 'Extra', procedure_cost },
  ],
});

test('a picked modifier code makes no line, and opens the dialog with its switch on and its inputs shown', () => {
  const { lines, modifier } = splitModifierCodes([line('0018', 0), line('0145', 160)], exclusions);
  expect(lines).toEqual([line('0145', 160)]);
  // The dialog gets the split-off settings as its `modifier`, so 0018 is on although no line
  // carries it.
  open(lines, modifier);
  expect(findAll(document, ':checked').map(({ id }) => id)).toEqual(['modifier_0018']);
  expect(texts('.modifier-block > h3')).toEqual(['0018 / 0019']);
});

test('ranks by value, the later of equals first; excluded lines come back in front, untouched', () => {
  // Marked as an added line, it is neither ranked nor offered, and it has to stay behind the
  // procedures.
  const timed = line('0011', 9, { modifier_is_exclusion: true, modifier_itt: 0 });
  const lines = [line('0145', 9), line('A', 100), line('B', '300.00'), line('0146', 5), line('C', 300), timed];
  const apply = open(lines);
  expect(codes()).toEqual(['C', 'B', 'A']);
  flip('modifier_0005', 'select_all');
  // The first rank is paid in full, the second at 75% and the third at 50%: 300, then 300 × 0.75 =
  // 225, then 100 × 0.5 = 50. The value '300.00' ranks as the number 300.
  expect(texts('.bill-item-scheme')).toEqual(['R300.00', 'R225.00', 'R50.00']);
  const ranked = (modifier_itt: number) => ({ modifier_0005: true, modifier_itt });
  // 0146 comes before 0145 although it is worth less: the excluded lines are turned round, not
  // sorted by value.
  expect(apply()).toEqual([
    lines[3],
    lines[0],
    line('C', 300, ranked(0)),
    line('B', '300.00', ranked(1)),
    line('A', 100, ranked(2)),
    timed,
  ]);
});

test('of equal procedures that have been ranked, the same one stays reduced, and the lines set aside keep their order', () => {
  // By the plain rule for equals, the later B would come first and A would be reduced. The rank
  // that B already carries prevents that, so the lines come back exactly as they went in.
  const lines = [
    line('0145', 9),
    line('0146', 9),
    line('A', 300),
    line('B', 300, { modifier_0005: true, modifier_itt: 1 }),
  ];
  expect(open(lines)()).toEqual(lines);
});

test('a template, whose editor knows no prices, reduces the procedure that its bill has reduced', () => {
  const edited = open([line('A', 0), line('B', 0, { modifier_0005: true, modifier_itt: 1 })])() ?? [];
  // Both prices arrive after the dialog and are equal, so the values cannot tell which procedure
  // was reduced.
  const priced = withoutRanks(edited).map((each) => ({ ...each, bill_item_value: 300 }));
  expect(rankedLines(priced, [])).toMatchObject([{ bill_item_code: 'A' }, { bill_item_modifier: { modifier_itt: 1 } }]);
});

test('two lines of one procedure take a modifier together', () => {
  const apply = open([line('A', 100), line('A', 100), line('B', 50)]);
  flip('modifier_0005');
  // A click on the first row alone ticks both A lines, because they share id and code; B stays
  // without the modifier.
  find(document, '#modifiernew-procedure input').click();
  expect(apply()?.map(({ bill_item_modifier }) => bill_item_modifier?.modifier_0005)).toEqual([true, true, undefined]);
});

test('modifiers accumulate; an earlier doctor stays whole, and one who is left over gives way', () => {
  // The session has '0055' and the contact '55': practice numbers are compared as numbers, so this
  // is the own practice.
  storeSession({ employer_practice_number: '0055' });
  const apply = open([
    line('A', 300, { modifier_0009: true, ...doctor('Outside') }),
    line('B', 200, { modifier_0005: true, ...doctor('Left over') }),
  ]);
  const own = { practice_name: 'Us', practice_number: '55', practice_hpcsa_number: 'MP2' };
  answer('PracticeContact', {
    practice_contact_result: [{ ...own, practice_doctor_initials: 'S', practice_doctor_last_name: 'Self' }],
  });
  flip('modifier_0008', 'select_all');
  enter({ practiceselect: '0' });
  click('Use Doctor');
  const [first, second] = (apply() ?? []).map((each) => each.bill_item_modifier);
  // A had its doctor for 0009 and keeps him. toEqual also fails if the new doctor's
  // modifier_ass_doc_is_self slips in.
  expect(first).toEqual({ modifier_itt: 0, modifier_0008: true, modifier_0009: true, ...doctor('Outside') });
  // B carried a doctor but only 0005, which does not hold on to him, so the doctor picked now
  // takes his place.
  expect(second).toMatchObject({
    modifier_0005: true,
    modifier_ass_doc_surname: 'Self',
    modifier_ass_doc_is_self: true,
  });
});

test('the own practice assists while its number and surname stand there; a doctor with a detail missing is refused', () => {
  storeSession({ employer_practice_number: '55' });
  const apply = open([line('A', 100)]);
  // The contact has no initials, so the first name input stays empty and Apply refuses until one
  // is typed.
  const own = { practice_number: '55', practice_hpcsa_number: 'M', practice_doctor_last_name: 'Self' };
  answer('PracticeContact', { practice_contact_result: [own] });
  flip('modifier_0009', 'select_all');
  enter({ practiceselect: '0' });
  click('Use Doctor');
  // With the own doctor assisting, the line of 100 shows R20.00; with an outside one it shows
  // R120.00 further down.
  expect([texts('.bill-item-scheme'), apply(), message()]).toEqual([
    ['R20.00'],
    undefined,
    ['All inputs are required.'],
  ]);
  // The first name may be completed, and a slip put right.
  enter({ modifier_ass_doc_first_name: 'Thandi' });
  // Only number and surname decide whose doctor it is. The added first name left him the own one,
  // 'Selfe' makes him an outside one, and putting back 'Self' makes him the own one again.
  enter({ modifier_ass_doc_surname: 'Selfe' });
  expect(texts('.bill-item-scheme')).toEqual(['R120.00']);
  enter({ modifier_ass_doc_surname: 'Self' });
  expect(apply()).toMatchObject([{ bill_item_modifier: { modifier_ass_doc_is_self: true } }]);
});

test.each(['0005', '0009', '0019'])('%s without a line to go on is refused', (code) => {
  const apply = open([line('A', 100)], { [`modifier_${code}`]: true });
  // Every input is filled for all three codes, so the missing line is the only thing left to
  // refuse. The index is 130 / 1.7², about 45, and so above 35.
  enter({ ...doctor('Outside'), modifier_weight: '130', modifier_height: '170' });
  expect([apply(), message()]).toEqual([undefined, ['Please select a procedure.']]);
  flip('select_all');
  expect(apply()).toMatchObject([{ bill_item_modifier: { [`modifier_${code}`]: true } }]);
});

test('0018 needs an index above 35; 0019, which switches it off, does not', () => {
  const apply = open([line('A', 100)]);
  flip('modifier_0018', 'select_all');
  // The comma makes the height unreadable as a number; 1.80 is a number, but one in metres.
  enter({ modifier_weight: '80.9', modifier_height: '1,80' });
  expect(message()).toEqual(['0018 : Invalid input, number required.']);
  enter({ modifier_height: '1.80' });
  expect(message()).toEqual(['0018 : Enter the height in centimetres.']);
  // On Apply the refusal comes from the checks of the whole choice, so it has no code in front,
  // unlike the message shown while typing.
  expect([apply(), message()]).toEqual([undefined, ['Enter the height in centimetres.']]);
  // 80.9 / 1.805² is about 24.8, which is shown as 25 and is below the limit.
  enter({ modifier_height: '180.5' });
  const tooLow = 'The BMI is below requirements for modifier price ammendments';
  expect([texts('#modifier_bmi'), message()]).toEqual([['25'], [`0018 : ${tooLow}`]]);
  expect([apply(), message()]).toEqual([undefined, [tooLow]]);
  // 0019 is the rival of 0018 and switches it off; the index of 25 stays in the settings and no
  // longer stands in the way.
  flip('modifier_0019');
  expect(apply()?.[0]?.bill_item_modifier).toMatchObject({
    modifier_0018: false,
    modifier_0019: true,
    modifier_bmi: 25,
  });
});

// 10:29 is a valid time, but 29 minutes do not fill one slot of 30. The other four ends give no
// period at all.
test.each([
  ['10:29', 'Modifier not application to current context'],
  ['09:00', 'End time cannot be before start time.'],
  ['1-:30', 'Invalid input, time required.'],
  ['10:75', 'Invalid input, time required.'],
  ['9:00', 'Invalid input, time required.'],
])('1211 from 10:00 to %s says "%s", loses its line and cannot be applied', (end, text) => {
  const apply = open([]);
  flip('modifier_1211');
  // A valid hour makes the line first, so that its loss shows after the end has changed.
  enter({ modifier_res_start_time: '10:00', modifier_res_end_time: '11:00' });
  answer('ProcedureSearch', found('1211', 200));
  enter({ modifier_res_end_time: end });
  // The count stays at 1: none of these ends leads to a second search.
  expect([message(), codes(), requestsFor('ProcedureSearch').length]).toEqual([[`1211 : ${text}`], [], 1]);
  expect([apply(), message()]).toEqual([undefined, [expect.stringContaining(text)]]);
});

// An end before the start means the next day, up to 12 hours: 20:00 to 08:00 is 720 minutes and
// passes, 20:01 to 08:02 is 721 and does not. A period within one day may be longer, such as 780
// minutes.
test.each([
  ['22:30', '01:00', '150', []],
  ['20:00', '08:00', '720', []],
  ['20:01', '08:02', '', ['1211 : End time cannot be before start time.']],
  ['08:00', '21:00', '780', []],
])('a period from %s to %s takes "%s" minutes', (start, end, minutes, told) => {
  open([]);
  flip('modifier_1211');
  enter({ modifier_res_start_time: start, modifier_res_end_time: end });
  // The page shows whole slots, so 150 minutes read as 5. An empty `minutes` stays empty, as no
  // figure is shown after a refusal.
  expect([texts('#modifier_res_qty').join(), message()]).toEqual([minutes && String(Math.floor(+minutes / 30)), told]);
});

test('only the newest lookup makes the timed line, and Apply waits for it', () => {
  const apply = open([line('A', 100)]);
  flip('modifier_0011');
  enter({ modifier_start_time: '09:00', modifier_end_time: '09:31' });
  const late = lastRequest('ProcedureSearch');
  // 0036 shares its inputs with 0011 and switches it off, so its lookup takes the place of the one
  // still open.
  flip('modifier_0036');
  expect(apply()).toBeUndefined();
  // This answer comes after its code was switched off and must leave no line.
  late.answer(found('0011', 10));
  answer('ProcedureSearch', found('0036', 2));
  expect(document.querySelector('dialog')).toBeNull();
  // The dialog closed by itself when the awaited answer came, so this call only reads the result.
  // 31 minutes count as two half hours, which makes 24 × 2 = 48.
  expect(apply()).toMatchObject([{ bill_item_code: 'A' }, { bill_item_code: '0036', bill_item_cost: 48 }]);
});

test('added lines come last, each with a uuid of its own; 0004 is worth the lines beside it', () => {
  const apply = open([line('A', '300.00'), line('B', 150)]);
  // 0004 is asked for before 0011, so it is worth 300 + 150 = 450 and leaves the 120 of the timed
  // line out.
  flip('modifier_0004');
  answer('ProcedureSearch', found('0004', 0));
  flip('modifier_0011');
  enter({ modifier_start_time: '09:00', modifier_end_time: '09:30' });
  answer('ProcedureSearch', found('0011', 10));
  flip('select_all');
  const added = apply()?.slice(2) ?? [];
  expect(added).toMatchObject([
    {
      bill_item_code: '0004',
      bill_item_value: '450.00',
      bill_item_modifier: { modifier_0004: true, modifier_is_exclusion: true },
    },
    { bill_item_name: 'Extra 09:00 - 09:30', bill_item_cost: 120, bill_item_modifier: { modifier_mins: 30 } },
  ]);
  // With undefined in the set, a size of 3 proves that both lines have a uuid and that the two
  // differ.
  expect(new Set([undefined, ...added.map((each) => each.bill_item_uuid)]).size).toBe(3);
});

test('0004, picked as a code, adds its line; switched on after a timed line, it counts that too', () => {
  open([line('A', 100)], { modifier_0004: true });
  answer('ProcedureSearch', found('0004', 0));
  expect(texts('.bill-item-scheme')).toEqual(['R100.00', 'R100.00']);
  // 0004 goes off and comes on again after 0011, which puts the timed line among those it counts:
  // 100 + 120 = 220.
  flip('modifier_0004', 'modifier_0011');
  enter({ modifier_start_time: '09:00', modifier_end_time: '09:30' });
  answer('ProcedureSearch', found('0011', 10));
  flip('modifier_0004');
  answer('ProcedureSearch', found('0004', 0));
  expect(texts('.bill-item-scheme')).toEqual(['R100.00', 'R120.00', 'R220.00']);
  // A corrected time counts as if it had been typed so at first.
  enter({ modifier_end_time: '10:00' });
  // The new time drops the timed line and asks for it again, so it moves behind 0004. It is still
  // counted, because its uuid stays the same: 100 + 240 = 340.
  answer('ProcedureSearch', found('0011', 10));
  expect(texts('.bill-item-scheme')).toEqual(['R100.00', 'R340.00', 'R240.00']);
  // A counted line that goes away leaves the sum too, without a new lookup for 0004.
  flip('modifier_0011');
  expect(texts('.bill-item-scheme')).toEqual(['R100.00', 'R100.00']);
});

test('a new 0004 replaces the one on the bill and counts what that counted, but a second period comes beside the first', () => {
  // Shortens a line to code, price and diagnosis; added lines without a value of their own show
  // their cost.
  const priced = (lines: Line[] = []) =>
    lines.map((it) =>
      [it.bill_item_code, it.bill_item_value ?? it.bill_item_cost, it.bill_item_diagnosis].join(' ').trim(),
    );
  const addTimed = (code: string, end: string) => {
    flip(`modifier_${code}`);
    const period = code === '1211' ? 'modifier_res' : 'modifier';
    enter({ [`${period}_start_time`]: '09:00', [`${period}_end_time`]: end });
    answer('ProcedureSearch', found(code, 10));
  };
  const addRooms = () => {
    flip('modifier_0004');
    answer('ProcedureSearch', found('0004', 0));
  };
  let apply = open([{ ...line('A', 100), bill_item_uuid: 'a' }]);
  addTimed('0011', '09:30');
  addRooms();
  const first = apply() ?? [];
  expect(priced(first)).toEqual(['A 100', '0011 120', '0004 220.00']);

  // Stands for edits on the bill between two openings: A becomes cheaper, and the 0004 line gets a
  // diagnosis.
  const changes: Record<string, Line> = { A: { bill_item_value: 90 }, '0004': { bill_item_diagnosis: 34 } };
  apply = open(first.map((it) => ({ ...it, ...changes[it.bill_item_code ?? ''] })));
  addRooms();
  const second = apply() ?? [];
  // The new 0004 counts the new price of A and the timed line that the old one counted, 90 + 120 =
  // 210, and takes over diagnosis 34.
  expect(priced(second)).toEqual(['A 90', '0011 120', '0004 210.00 34']);

  let lines = second;
  // Each code gets an opening of its own, because one opening adds at most one line of a kind.
  for (const code of ['0011', '0036', '1211', '1211']) {
    apply = open(lines);
    addTimed(code, '10:00');
    lines = apply() ?? [];
  }
  // 0004 stays at 210.00, since the later periods were not there when it was asked for. Both 1211
  // lines survive, the newest at the end.
  const added = ['1211 10', '0011 120', '0004 210.00 34', '0011 240', '0036 240', '1211 10'];
  expect(priced(lines)).toEqual(['A 90', ...added]);
  // Lines of the same code still need different uuids, or 0004 could count the wrong one.
  expect(new Set(lines.map((it) => it.bill_item_uuid)).size).toBe(lines.length);
});

test.each(['0004', '0011', '0036', '1211'])("%s has the price of the bill's scheme and year", (code) => {
  // The line A is there for 0004, which makes no lookup when there is no procedure to count.
  open([line('A', 100)], undefined, {
    bill_new_medical_scheme: { medical_scheme_med_number: '1207' },
    bill_new_bill_meta: { bill_meta_dos: '2019-12-31' },
  });
  flip(`modifier_${code}`);
  const period = code === '1211' ? 'modifier_res' : 'modifier';
  if (code !== '0004') enter({ [`${period}_start_time`]: '09:00', [`${period}_end_time`]: '10:00' });
  // The scheme number is passed on as it stands, and the date in 2019 asks for the old value.
  expect(lastRequest('ProcedureSearch').fields).toEqual({
    procedure_search_medical_scheme_number: '1207',
    procedure_search_old_value: 'true',
    procedure_search_code: code,
  });
});

test.each<[string, () => void, string]>([
  ['finds nothing', () => answer('ProcedureSearch', {}), 'Modifier not application to current context'],
  ['fails', () => lastRequest('ProcedureSearch').refuse(), 'The search could not be completed. Please try again.'],
])('a lookup that %s adds no line, and the dialog says why', (_, end, reason) => {
  open([line('A', 100)]);
  flip('modifier_0004');
  end();
  // Read before 0011 is switched on, because the dialog has one place for messages and the next
  // one overwrites it.
  const rooms = message();
  flip('modifier_0011');
  enter({ modifier_start_time: '09:00', modifier_end_time: '09:30' });
  end();
  // The empty console shows that the failure is reported in the dialog alone.
  expect([rooms, message(), codes(), consoleLines()]).toEqual([[`0004 : ${reason}`], [`0011 : ${reason}`], ['A'], []]);
});

/**
 * 0004 needs no price of its own, as its value is the sum of the lines it counts.
 */
const rowOf: Record<string, number> = { '0004': 0, '0011': 10 };

test.each([
  ['0004', '0011'],
  ['0011', '0004'],
])('Apply asks again for the lines of %s and %s, and 0004 counts as if they had come at first', (...order) => {
  // Runs the order of switching against both orders of answering, which must make no difference to
  // the result.
  for (const last of order) {
    const apply = open([line('A', 100)]);
    for (const code of order) {
      flip(`modifier_${code}`);
      if (code === '0011') enter({ modifier_start_time: '09:00', modifier_end_time: '09:30' });
      // Both first lookups fail, so both codes are on without a line when Apply is pressed.
      lastRequest('ProcedureSearch').refuse();
    }
    expect(apply()).toBeUndefined();
    const again = requestsFor('ProcedureSearch').slice(-2);
    const codeOf = ({ fields }: (typeof again)[number]) => fields.procedure_search_code ?? '';
    // Sorting on false before true puts the request for `last` at the end.
    for (const request of again.toSorted((a, b) => Number(codeOf(a) === last) - Number(codeOf(b) === last))) {
      request.answer(found(codeOf(request), rowOf[codeOf(request)] ?? 0));
    }
    const rooms = apply()?.find((each) => each.bill_item_code === '0004');
    // Only the order of switching counts: 0011 first gives 100 + 120 = 220, 0004 first gives 100.
    expect(rooms?.bill_item_value).toBe(order[0] === '0011' ? '220.00' : '100.00');
  }
});

test('Apply keeps the dialog open while a line is missing, and says which', () => {
  const apply = open([line('A', 100)]);
  flip('modifier_0011');
  // Twenty minutes are too short for 0011, so the code is turned down without a search, and again
  // when Apply retries it.
  enter({ modifier_start_time: '09:00', modifier_end_time: '09:20' });
  const tooShort = ['0011 : Modifier not application to current context'];
  expect([apply(), message()]).toEqual([undefined, tooShort]);
  flip('modifier_0011', 'modifier_0004');
  answer('ProcedureSearch', {});
  // Apply repeats the lookup that found nothing; the failure of the second one then replaces the
  // earlier message.
  expect(apply()).toBeUndefined();
  lastRequest('ProcedureSearch').refuse();
  expect(message()).toEqual(['0004 : The search could not be completed. Please try again.']);
  // With the code off, no line is owed any more, and Apply goes through with A alone.
  flip('modifier_0004');
  expect(apply()).toHaveLength(1);
});
