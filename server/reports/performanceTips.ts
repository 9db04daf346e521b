/*
 * Turns a year's claims and family checks into advice. The claims are totalled first, then each
 * tip is tested against those totals on its own, so that none, some or all may appear. The order
 * in the list is the order in the answer.
 */
import { sortOutRounding } from '../../src/models/money/rounding';
import type { PerformanceTip } from '../../src/models/reports/performance';
import { type ClaimFigures, totalsOf } from './performanceFigures';

/** Of the whole practice, over twelve months. */
export interface YearFigures {
  claims: readonly ClaimFigures[];
  familyChecks: number;
}

/**
 * Twenty claims need two family checks. At twenty-one, two are too few and the tip appears.
 */
const CLAIMS_TO_A_CHECK = 10;

const rand = (amount: number) => `R${sortOutRounding(amount)}`;

const tip = (performance_tip_name: string, ...lines: string[]): PerformanceTip => ({
  performance_tip_name,
  performance_tip_description: lines.map((line) => ({ performance_tip_description_name: line })),
});

/** The advice that the figures call for, that about money first. */
export function tipsFor({ claims, familyChecks }: YearFigures): PerformanceTip[] {
  // The totals are already in rand, so `rejected` can go into the text without conversion.
  const { count, rejectedCount, rejected, unansweredCount } = totalsOf(claims);
  const share = (part: number) => `${part} of the practice's ${count} claims of the last twelve months`;
  const tips = [
    rejectedCount > 0 &&
      tip(
        'Correct rejected claims',
        `Rejected in whole or in part: ${share(rejectedCount)}, for ${rand(rejected)}.`,
        'The claim gives the reason for each line. Edit and resubmit it, or bill the patient.',
      ),
    unansweredCount > 0 &&
      tip(
        'Follow up unanswered claims',
        `Without a response: ${share(unansweredCount)}.`,
        'Find them in the EDI log, and resubmit those that never reached the scheme.',
      ),
    familyChecks * CLAIMS_TO_A_CHECK < count &&
      tip(
        'Check membership before the visit',
        `Family checks in the last twelve months: ${familyChecks}, to ${count} claims.`,
        'A family check shows who is covered, and under which dependant code.',
      ),
  ];
  // A condition that fails leaves `false` in its place. Without any claims all three fail, and the
  // list is empty.
  return tips.filter((found) => found !== false);
}
