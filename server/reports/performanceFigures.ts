/** The sums and rankings of practice performance. */
import { groupsOf, sumOf } from '../../src/models/groups';
import { fromCents } from '../../src/models/money/rounding';
import { RANKS_IN_BLOCK, type RankedItem } from '../../src/models/reports/performance';

const MONTHS_COMPARED = 12;

/** A scheme claim. Its amounts are cents, and nothing counts as processed before the scheme has answered. */
export interface ClaimFigures {
  day: string;
  scheme: string;
  status: string | null;
  claimed: number;
  processed: number;
  rejected: number;
  remitted: number;
}

/** The sum of the rows' cents, in rand. */
export const amountOf = <Row>(rows: readonly Row[], centsOf: (row: Row) => number): number =>
  fromCents(sumOf(rows, centsOf));

/** Counts, and amounts in rand. A claim is rejected when any of its lines is. */
export function totalsOf(claims: readonly ClaimFigures[]) {
  return {
    count: claims.length,
    rejectedCount: claims.filter(({ status }) => status === 'REJ' || status === 'PRJ').length,
    unansweredCount: claims.filter(({ status }) => !status).length,
    claimed: amountOf(claims, (claim) => claim.claimed),
    processed: amountOf(claims, (claim) => claim.processed),
    rejected: amountOf(claims, (claim) => claim.rejected),
    remitted: amountOf(claims, (claim) => claim.remitted),
  };
}

/** Equals stand in the order of their keys, so that none is in two blocks or in none. */
function ranked<Row>(groups: [key: string, rows: Row[]][], weightOf: (rows: Row[]) => number, offset = 0) {
  return groups
    .map(([key, rows]) => ({ key, rows, weight: weightOf(rows) }))
    .sort((a, b) => b.weight - a.weight || a.key.localeCompare(b.key))
    .slice(Math.max(offset, 0))
    .slice(0, RANKS_IN_BLOCK);
}

/** One block of the schemes, by what was claimed from them. */
export function rankSchemes(claims: readonly ClaimFigures[], offset?: number) {
  const schemes = groupsOf(claims, ({ scheme }) => scheme);
  const block = ranked(schemes, (rows) => totalsOf(rows).claimed, offset);
  return block.map(({ key, rows }) => ({ scheme: key, ...totalsOf(rows) }));
}

export interface Coded {
  code: string;
  name: string;
}

/** One block of the codes, by how often each was billed. */
export function rankCodes(items: readonly Coded[], offset?: number): RankedItem[] {
  const codes = groupsOf(items, ({ code }) => code);
  const block = ranked(codes, (rows) => rows.length, offset);
  return block.map(({ key, rows }) => ({
    report_label: key,
    report_content: rows[0]?.name,
    report_count: rows.length,
  }));
}

/** The first days of the twelve months up to a day, newest first. */
export function monthsUpTo(day: string): string[] {
  const [year, month] = [Number(day.slice(0, 4)), Number(day.slice(5, 7))];
  const firstDay = (back: number) => new Date(Date.UTC(year, month - 1 - back)).toISOString().slice(0, 10);
  return Array.from({ length: MONTHS_COMPARED }, (_, back) => firstDay(back));
}

export function totalsByMonth(claims: readonly ClaimFigures[], months: readonly string[]) {
  const ofMonth = new Map(groupsOf(claims, ({ day }) => `${day.slice(0, 7)}-01`));
  return months.map((month) => ({ month, ...totalsOf(ofMonth.get(month) ?? []) }));
}
