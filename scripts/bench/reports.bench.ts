/*
 * Compares how long reports of 1,000 and of 5,000 bills take to reach the print window. `measure`
 * has the page make one report after the other and sorts the times into pairs, from which each
 * report gets two lines in milliseconds and one ratio.
 */
import { type Benchmark, callInPage, loggedIn, type Stage } from './frame';
import type { TimedReport } from './reports.page';

type Pair = { small: number; large: number };

const RUNS = 3;

const REPORTS: Record<string, TimedReport> = {
  'Day summary': { name: 'DaySummary', prefix: 'report_day_summary', keyPrefix: 'BIL', count: '#report-summary dd' },
  Transactions: { name: 'Transaction', prefix: 'report_transaction', count: '#report-summary dd' },
  'Age analysis': { name: 'AgeAnalysis', prefix: 'report_age_analysis', count: '.report-figures dd' },
  'Transaction age': { name: 'TransactionAge', prefix: 'report_transaction_age', count: '.report-figures dd' },
  'Monthly transactions': {
    name: 'TransactionMonth',
    prefix: 'report_transaction_month',
    count: '#report-content-total .report-figures > :nth-child(3) dd',
  },
  'Audit trail': { name: 'DailyAuditTrail', prefix: 'report_daily_audit_trail', count: '.report-figures dd' },
  'User log': { name: 'UserLog', prefix: 'report_user_log' },
};

async function measure(stage: Stage, report: TimedReport): Promise<Pair[]> {
  const page = await loggedIn(stage, { online: true });
  // The first warms the script up, which would flatter the ratio.
  const sizes = [1000, ...Array.from({ length: RUNS }, () => [1000, 5000]).flat()];
  // With three runs the sizes are 1000, then 1000 and 5000 three times over. Dropping the first
  // time leaves the small ones at even places and the large ones at odd: run 1 reads places 2 and
  // 3.
  const [, ...times] = await callInPage<number[]>(page, 'reports.page.ts', 'timeReport', { report, sizes });
  return Array.from({ length: RUNS }, (_, run) => ({
    small: Number(times[2 * run]),
    large: Number(times[2 * run + 1]),
  }));
}

/** A report's three lines tell of the same runs. */
export const benchmarks = Object.entries(REPORTS).flatMap(([title, report]) => {
  // Set by whichever line is asked first; the other two wait for the same promise, even if it
  // fails.
  let measured: Promise<Pair[]> | undefined;
  const line = (name: string, unit: Benchmark['unit'], pick: (pair: Pair) => number, aim?: number): Benchmark => ({
    name: `${title}: ${name}`,
    unit,
    aim,
    samples(stage) {
      measured ??= measure(stage, report);
      return measured.then((pairs) => pairs.map(pick));
    },
  });
  // Time in proportion to the bills would give 500 per cent, so the aim of 600 allows a fifth
  // more.
  return [
    line('1,000 bills', 'ms', ({ small }) => small),
    line('5,000 bills', 'ms', ({ large }) => large),
    line('5,000 to 1,000', '%', ({ small, large }) => (100 * large) / small, 600),
  ];
});
