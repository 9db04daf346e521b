/*
 * Pins down the arithmetic of setting payments, write-offs and movements against open lines, with
 * no grid and no server involved. Small builders make lines out of a scheme share and a patient
 * share, and the functions under test return new lines or a refusal. Many expectations rest on
 * sums being compared in whole cents. Amounts that had to be cut come back as text such as
 * '50.00', while those that fit keep the type they came with, so the expected values mix strings
 * and numbers on purpose.
 */
import { expect, test } from 'vitest';
import { sortOutRounding } from '../../models/money/rounding';
import {
  allocateInOrder,
  type Cell,
  convertBillItemToPayItem,
  enter,
  isMoved,
  offer,
  type PayLine,
  postedLines,
  type Rules,
  sharesLeft,
  shiftedTo,
  withDraftAmounts,
  withFreshShares,
} from './allocation';

/**
 * Lines share the id 1 unless `more`, spread last, overrides it. Tests that match lines by id
 * depend on that.
 */
const open = (scheme: number, patient: number, more: PayLine = {}): PayLine => ({
  pay_item_id: 1,
  pay_item_scheme_liable: scheme,
  pay_item_patient_liable: patient,
  ...more,
});
const amountsOf = (lines: PayLine[]) => lines.map((line) => line.pay_item_total);
/**
 * The line is alone in its list and the default rules carry no funds, so only the line's own open
 * shares limit the entry.
 */
const typed = (line: PayLine, cell: Cell, text: string, rules: Rules = { payer: 'patient' }) =>
  enter([line], line, cell, text, rules);

test('a bill item becomes a line without an amount, and is posted without what only the grid needs', () => {
  const line = convertBillItemToPayItem({
    bill_item_id: 4,
    bill_item_total: 150,
    bill_item_scheme_liable: 120,
    bill_item_bill_id: 81,
  });
  const posted = { pay_item_id: 4, pay_item_scheme_liable: 120, pay_item_total_journal: '' };
  expect(postedLines([line])).toEqual([posted]);
  // The bill's id stays on the line for display, but the posted copy lacks it. The charged 150 is
  // in neither.
  expect(line).toEqual({ ...posted, pay_item_bill_id: 81 });
});

// The four expected figures add up to 120 in each row: what is paid or written off is missing from
// the shares, and nothing else is.
test.each([
  // payer, amount, journal -> amount, journal, scheme, patient
  ['scheme', '80', '', '80.00 0.00 0.00 40.00'],
  ['scheme', '0.50', '', '0.50 0.00 99.50 20.00'],
  ['scheme', '150', '', '120.00 0.00 0.00 0.00'],
  ['scheme', '80', '40', '80.00 40.00 0.00 0.00'],
  ['scheme', '', '30', '0.00 30.00 70.00 20.00'],
  ['scheme', '120', '40', '120.00 0.00 0.00 0.00'],
  ['patient', '30', '', '30.00 0.00 90.00 0.00'],
  ['patient', '12.0', '', '12.00 0.00 100.00 8.00'],
  ['patient', '', '150', '0.00 120.00 0.00 0.00'],
] as const)('the %s pays "%s" and "%s" is written off a line of 100 and 20', (payer, amount, journal, expected) => {
  // The journal goes in first, so the later amount takes precedence. With 40 written off and 120
  // typed, the amount fills the whole line and the journal amount is cut to 0.00.
  const journalled = typed(open(100, 20), 'pay_item_total_journal', journal, { payer }).line ?? {};
  const line = typed(journalled, 'pay_item_total', amount, { payer }).line ?? {};
  const { scheme, patient } = sharesLeft(line, payer);
  expect([line.pay_item_total, line.pay_item_total_journal, scheme, patient].map(sortOutRounding).join(' ')).toBe(
    expected,
  );
  // The stored shares must survive both entries, because what is left is worked out from them each
  // time.
  expect(line).toMatchObject(open(100, 20));
});

// Rounding each share by itself would give 33.33 + 66.66 = 99.99 in the first row and 33.34 +
// 66.67 = 100.01 in the second. Rounding the sum once gives 100.00 in both.
test.each([
  [33.334, 66.664],
  [33.336, 66.666],
])('of shares of %d and %d no cent is left open, and none is paid beyond them', (scheme, patient) => {
  const { line = {} } = typed(open(scheme, patient), 'pay_item_total', '100.01', { payer: 'patient' });
  expect(line.pay_item_total).toBe('100.00');
  expect(Object.values(sharesLeft(line, 'patient')).map(Number)).toEqual([0, 0]);
});

test.each([
  ['abc', 'numberrequired'],
  ['.5', 'numberrequired'],
  ['-5', 'numberrequired'],
  ['19,99', 'numberrequired'],
  ['0x10', 'numberrequired'],
  ['12.345', 'twodecimalplacesonly'],
  ['100.01', 'exceedavailablefunds'],
])('the amount "%s" is refused', (text, reason) => {
  // The line is open for 500, so the last row can only fail on the funds of 100. Going beyond the
  // line itself would cut the amount instead of refusing it.
  const entry = typed(open(0, 500), 'pay_item_total', text, { payer: 'patient', funds: 100, checksFunds: true });
  expect(entry).toEqual({ refusal: `%stringz_validation_${reason}%` });
});

test('the lines together are held to the funds in whole cents, when funds are checked', () => {
  const last = open(0, 50, { pay_item_total: 0.1 });
  // `last` has to be the very object in the list: `enter` swaps the edited line in by identity,
  // and a copy would leave the new amount out of the sum.
  const lines = [open(0, 50, { pay_item_total: 0.1 }), last];
  const rules: Rules = { payer: 'patient', funds: 0.3, checksFunds: true };
  // As floating point numbers 0.1 + 0.2 is slightly more than 0.3; as cents it is 10 + 20 = 30,
  // which fits.
  expect(enter(lines, last, 'pay_item_total', '0.2', rules).refusal).toBeUndefined();
  // 0.21 passes the check of the single amount, but 10 + 21 = 31 cents exceeds 30. Such a refusal
  // also returns the line, with its amount set to 0.
  expect(enter(lines, last, 'pay_item_total', '0.21', rules)).toMatchObject({
    line: { pay_item_total: 0 },
    refusal: '%stringz_validation_exceedavailablefunds%',
  });
  expect(enter(lines, last, 'pay_item_total', '9', { ...rules, checksFunds: false }).refusal).toBeUndefined();
});

test.each<[string, number, Rules, number | undefined, PayLine?]>([
  ['the share', 0, { payer: 'scheme', funds: 100 }, 50],
  ['what is left of the funds', 60, { payer: 'scheme', funds: 100 }, 40],
  ['nothing once they are spent', 100, { payer: 'scheme', funds: 100 }, undefined],
  ['the share where there is no total yet', 60, { payer: 'scheme', funds: 0 }, 50],
  ['the other share in a journal', 60, { payer: 'patient', allocateAnything: true }, 50],
  ['what a write-off leaves', 0, { payer: 'scheme', funds: 100 }, 35, { pay_item_total_journal: '15.00' }],
  ['nothing where all is written off', 0, { payer: 'scheme' }, undefined, { pay_item_total_journal: 50 }],
])('an empty cell is offered %s', (_, spent, rules, expected, more = {}) => {
  const line = open(50, 0, more);
  // The first line only uses up funds. With 60 of 100 spent, 40 is offered although the share is
  // 50.
  expect(offer([open(200, 0, { pay_item_total: spent }), line], line, 'pay_item_total', rules)).toBe(expected);
});

// A negative share gets 0 and gives nothing to the lines after it: with funds of 10, the shares
// -20 and 15 receive 0 and 10.
test.each([
  [100, [60, 50], [60, 40]],
  [100, [30, 30, 30, 30, 30], [30, 30, 30, 10, 0]],
  [0.3, [0.1, 0.2, 5], [0.1, 0.2, 0]],
  [10, [-20, 15], [0, 10]],
  [-5, [10], [0]],
])('%d is spread over the shares %j in their order', (funds, shares, expected) => {
  // The scheme's 7 must stay untouched: 100 over 60 and 50 pays 60, not 67, on the first line.
  const lines = shares.map((share) => open(7, share));
  expect(amountsOf(allocateInOrder(lines, Math.round(funds * 100), 'patient'))).toEqual(expected);
});

test('a line with a write-off is left to the user', () => {
  const lines = [open(0, 50, { pay_item_total_journal: 20 }), open(0, 50)];
  // The skipped line uses none of the funds, so the second gets its full 50 out of 80. Had the
  // first taken 50, only 30 would remain.
  expect(allocateInOrder(lines, 8000, 'patient')).toEqual([lines[0], { ...lines[1], pay_item_total: 50 }]);
});

test('a draft gives amounts and write-offs back to the same lines of the same date, as far as they are open', () => {
  const line = (id: number | string, date: string, more?: PayLine) =>
    open(0, 50, { pay_item_id: id, pay_item_timestamp: date, ...more });
  const draft = [
    line('1', 'May', { pay_item_total: '20.00', pay_item_total_journal: 30 }),
    line(2, 'April', { pay_item_total: 20, pay_item_total_journal: 30 }),
    line(3, 'May', { pay_item_total: 80, pay_item_total_journal: 10 }),
    line(4, 'May', { pay_item_total: 20 }),
  ];
  const resumed = withDraftAmounts([line(1, 'May'), line(2, 'May'), line(3, 'May')], draft);
  expect(amountsOf(resumed)).toEqual([20, undefined, '50.00']);
  expect(resumed.map((each) => each.pay_item_total_journal)).toEqual([30, undefined, '0.00']);
});

test('a line that is read again takes the new shares and keeps what fits of its amounts', () => {
  const shown = [open(100, 0, { pay_item_total: 60, pay_item_total_journal: 40 })];
  // Of the new 70 the payment keeps its 60 first, so the write-off of 40 shrinks to the remaining
  // 10.
  expect(withFreshShares(shown, [open(70, 0)], () => true)).toEqual([
    open(70, 0, { pay_item_total: 60, pay_item_total_journal: '10.00' }),
  ]);
});

test('a movement gives the other side the rest, and never more than is open', () => {
  const line = open(100.05, 50.05);
  const moved = typed(line, 'pay_item_total_scheme', '33.33').line ?? {};
  expect(moved).toMatchObject({ pay_item_total_scheme: 33.33, pay_item_total_patient: 116.77 });
  // 150.10 is open in all, so one cent too much is refused, and the other side's shortfall is
  // reported rather than a changed line.
  expect(typed(line, 'pay_item_total_patient', '150.11')).toEqual({
    refusal: '%stringz_validation_overallocated%',
    overdrawn: ['pay_item_total_scheme', -0.01],
  });
  expect(shiftedTo(line, 'patient')).toMatchObject({ pay_item_total_scheme: 0, pay_item_total_patient: 150.1 });
  // Being moved is judged by the resulting share, not by whether something was typed: giving the
  // patient 50.05 again puts the scheme back at 100.05.
  expect([line, moved, typed(moved, 'pay_item_total_patient', '50.05').line ?? {}].map(isMoved)).toEqual([
    false,
    true,
    false,
  ]);
});
