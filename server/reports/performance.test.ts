/*
 * Checks the performance reports at two levels. The first two tests query the handlers over seeded
 * books: one follows new claims through submission, answer and remittance, the other checks that
 * splitting the figures by doctor, scheme or month loses nothing. The rest call the ranking, month
 * and tip functions directly with small made-up input. Amounts from the handlers are in rand and
 * are turned into cents before they are compared.
 */
import { expect, test } from 'vitest';
import { submitBill } from '../bills/submission';
import { bookWhatIsDue } from '../claims/pretendedSchemes';
import { day, daysAgo } from '../frame/clock';
import { startWithBooks } from '../test/ledger';
import { type ClaimFigures, monthsUpTo, rankCodes } from './performanceFigures';
import { tipsFor } from './performanceTips';

const [START, END] = [`${day(daysAgo(200))} 00:00:00`, `${day()} 23:59:59`];
const PERIOD = { report_income_summary_start_date: START, report_income_summary_end_date: END };
/**
 * Whole cents compare exactly where sums in rand may not: 0.1 + 0.2 is not 0.3, but 10 + 20 is 30.
 * A missing amount becomes NaN and so fails the comparison.
 */
const cents = (amount: unknown) => Math.round(Number(amount) * 100);
const sum = (amounts: unknown[] = []) => amounts.reduce<number>((total, amount) => total + cents(amount), 0);

test('a claim is claimed, then processed but for what is rejected, then remitted', async () => {
  const { admin, clerk, captured, db } = await startWithBooks();
  // Answers already due in the seeded books are booked before the first reading. Otherwise the
  // later booking would add them to the growth of the new claims.
  bookWhatIsDue(db, daysAgo(-30));
  async function figures() {
    const answer = await admin.get('ReportIncomeSummary', PERIOD);
    return [
      answer.report_income_summary_total_claims_amount,
      answer.report_income_summary_total_claims_amount_scheme_liable,
      answer.report_income_summary_total_claims_rejected_amount,
      answer.report_income_summary_total_era_amount_received,
    ].map(cents);
  }
  const before = await figures();
  // The seeded claims have figures of their own, so the test looks only at the difference from the
  // first reading.
  const growth = async () => (await figures()).map((figure, i) => figure - (before[i] ?? 0));

  const outOfReach = captured('Kavitha');
  for (const bill of [outOfReach, captured('Imraan')]) submitBill(clerk, bill);
  const unanswered = cents(outOfReach.bill_new_bill?.bill_total);
  // Only Kavitha's total is added to what is claimed. Nothing is processed, rejected or remitted
  // before an answer.
  expect(await growth()).toEqual([unanswered, 0, 0, 0]);

  const wound = captured('Themba', { codes: ['0190', '910034001'] });
  submitBill(clerk, wound);
  bookWhatIsDue(db, daysAgo(-30));
  const [accepted, material] = [wound.bill_new_procedure, wound.bill_new_material].map((lines) =>
    cents(lines?.[0]?.bill_item_total),
  );
  // The scheme accepts the procedure and rejects the material. Both stay in the claimed amount,
  // the procedure alone is processed and remitted, and Kavitha's claim is still unanswered after
  // the second booking.
  expect(await growth()).toEqual([unanswered + cents(wound.bill_new_bill?.bill_total), accepted, material, accepted]);
});

test('doctors, schemes and months each add up to the whole', async () => {
  const { admin } = await startWithBooks();
  const claimedOf = async (more = {}) =>
    (await admin.get('ReportIncomeSummary', { ...PERIOD, ...more })).report_income_summary_total_claims_amount;
  const whole = cents(await claimedOf());
  // The three numbers together must cover every claim in the period, including those that name no
  // doctor, which count under the practice's own number.
  const doctors = await Promise.all(
    ['0142857', '0148821', '0149034'].map((number) => claimedOf({ report_income_summary_att_doc: number })),
  );
  const { report_scheme_revenue_results: schemes = [] } = await admin.get('ReportSchemeRevenue', {
    report_scheme_revenue_start_date: START,
    report_scheme_revenue_end_date: END,
  });
  // The start is given as the end day because this report works out its own start, eleven months
  // before the month of the end.
  const { report_monthly_comparison_results: months = [] } = await admin.get('ReportMonthlyComparison', {
    report_monthly_comparison_start_date: END,
    report_monthly_comparison_end_date: END,
  });
  const ofSchemes = schemes.map((scheme) => Number(scheme.report_scheme_revenue_total_claims_amount));

  expect(Math.min(...doctors.map(cents))).toBeGreaterThan(0);
  expect(schemes.map((scheme) => scheme.report_scheme_revenue_scheme).sort()).toEqual([
    'Baobab Health',
    'Highveld Mutual',
    'Karoo Care',
    'Marula Medical Aid',
  ]);
  expect(ofSchemes).toEqual(ofSchemes.toSorted((a, b) => b - a));
  const ofMonths = months.map((month) => month.report_monthly_comparison_total_claims_amount);
  expect([doctors, ofSchemes, ofMonths].map(sum)).toEqual([whole, whole, whole]);
  // An unknown name must match no bill. It must not act like a missing name, which leaves the
  // location open.
  expect(await claimedOf({ report_income_summary_location: 'Nowhere' })).toBe(0);
  expect(await claimedOf({ report_income_summary_att_doc: '0549910' }), "another practice's doctor").toBe(0);
});

test('a later block goes on where the first ended, also among equals', () => {
  // The code l occurs twice and the other eleven once, in reverse order. So l leads by count, and
  // the rest must be sorted by code: ten in the first block, two in the second, none in the third.
  const items = [...'lkjihgfedcbal'].map((code) => ({ code, name: '' }));
  const blocks = [0, 10, 20].map((offset) =>
    rankCodes(items, offset)
      .map((item) => item.report_label)
      .join(''),
  );
  expect(blocks).toEqual(['labcdefghi', 'jk', '']);
});

test('twelve months reach back over the turn of the year, also from a 31st', () => {
  // Counting back from the 31st itself would spill over in shorter months, so the count runs over
  // first days: eleven back from March 2024 is April 2023.
  const months = monthsUpTo('2024-03-31');
  expect([months.length, months[0], months[1], months[11]]).toEqual([12, '2024-03-01', '2024-02-01', '2023-04-01']);
});

// With a single claim, one family check is enough and none is too few. The last column lists the
// tips expected.
test.each([
  ['PRO', 1, []],
  ['PRO', 0, ['Check membership before the visit']],
  ['PRJ', 1, ['Correct rejected claims']],
  [null, 1, ['Follow up unanswered claims']],
])('tips for a claim that is %s, with %i family checks', (status, familyChecks, names) => {
  // The rejected amount stays 0 even for `PRJ`, so that tip must follow from the status alone.
  const claim: ClaimFigures = { day: '', scheme: '', status, claimed: 100, processed: 0, rejected: 0, remitted: 0 };
  expect(tipsFor({ claims: [claim], familyChecks }).map((tip) => tip.performance_tip_name)).toEqual(names);
});
