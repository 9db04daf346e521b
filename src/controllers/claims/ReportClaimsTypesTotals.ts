/*
 * Fills one region with the liable amount per claim type, as the lower part of the daily totals
 * report or for another caller. The amounts stay in cents until a row is made.
 */
import type { Callback, Rec } from '../../models';
import type { ByDayAndType, LiableOfType } from '../../models/claims/tracker';
import { Controller } from '../../utils';
import { moneyOfCents } from '../../utils/money';
import { views } from '../../views';
import { drawSummary, figuresAnswer } from './trackerBlock';
import { liableCentsByType, typeLabel } from './trackerFigures';

type Query = Rec<'ReportClaimsTypesTotals'>;
type Liable = ByDayAndType<LiableOfType>;

/** What the schemes are liable for on the claims of each type, whoever attended. */
export class ReportClaimsTypesTotals extends Controller {
  handleSetViewSummary(
    { el, reportClaimsTypesTotals }: { el: HTMLElement; reportClaimsTypesTotals: Query },
    cb?: Callback<Liable>,
  ): void {
    const resultsOf = (answer: Query) => answer.report_claims_types_totals_results;
    const setView = (liable: Liable) => this.setViewSummary(el, liable);
    // Sent without an overlay, so the rest of the report can be used while this is loading.
    this.getReportClaimsTypesTotals(reportClaimsTypesTotals, figuresAnswer(el, resultsOf, setView, cb));
  }

  setViewSummary(el: HTMLElement, liable: Liable): void {
    // Takes the words 'Consultation:' out of a label and keeps the rest; other labels stay as they
    // are.
    const rows = liableCentsByType(liable).map(([type, cents]) => ({
      label: typeLabel(type).replaceAll('Consultation:', ''),
      total: moneyOfCents(cents),
    }));
    drawSummary(el, views.ReportClaimsTypesTotals.listItem, rows);
  }
}
