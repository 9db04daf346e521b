/*
 * Shows the amounts billed for five kinds of item and a table of the codes ranked for each kind.
 * One answer feeds both; choosing another block of ranks asks again and redraws the table alone.
 * Before drawing, each part asks whether the user is a dentist or an auxiliary, and the result
 * decides which kinds are shown. An answer without figures draws nothing.
 */
import type { Callback, Rec } from '../../models';
import { RANKS_IN_BLOCK, type RankedItem } from '../../models/reports/performance';
import { find } from '../../toolkit';
import { boundRows, Controller, controller, draw, fill, Store, shownIf } from '../../utils';
import { money } from '../../utils/money';
import { views } from '../../views';
import { blockAnswer } from './chartBlock';
import { kindsBilledBy } from './performanceFigures';
import { drawRankSelect, tabAnswer } from './performanceTab';

type Statistics = Rec<'ReportBillingStatistics'>;

/**
 * The first word is used twice: to ask whether the kind is shown, and as the end of the answer's
 * field, such as report_billing_statistics_top_diagnosis. The rows keep this order.
 */
const RANKINGS = [
  ['diagnosis', '%stringz_reportbillingstatistics_toptendiagnosis%'],
  ['procedure', '%stringz_reportbillingstatistics_toptenconsprocs%'],
  ['lab_code', '%stringz_reportbillingstatistics_toptenlabref%'],
  ['medicine', '%stringz_reportbillingstatistics_toptenmeds%'],
  ['material', '%stringz_reportbillingstatistics_toptenmats%'],
] as const;

/**
 * Consultation has an amount but no ranking of its own, and diagnosis a ranking but no amount.
 */
const AMOUNTS = ['consultation', 'procedure', 'lab_code', 'medicine', 'material'] as const;

/**
 * The offset is the number of ranks before the block, and replaces one already in the query.
 */
const blockOf = (query: Statistics, offset: number) =>
  Store.ReportBillingStatistics({ ...query, report_billing_statistics_current_ctx: offset });

/**
 * Both answers are needed together, so the second question is asked inside the first one's
 * callback and cb runs after both.
 */
function withKinds(cb: (isShown: ReturnType<typeof kindsBilledBy>) => void): void {
  controller('Dental').isUserDentist((isDentist) =>
    controller('Auxiliary').isUserAuxiliary(true, (isAuxiliary) => cb(kindsBilledBy({ isDentist, isAuxiliary }))),
  );
}

/** What there is to show: the list may be empty beside figures, and amounts may be "0.00". */
const figuresIn = (answer: Statistics) =>
  [
    ...(answer.report_billing_statistics_results ?? []),
    answer.report_billing_statistics_total_patient,
    ...AMOUNTS.map((kind) => answer[`report_billing_statistics_total_${kind}`]),
  ].filter((figure) => figure && Number(figure) !== 0);

/**
 * A count of 12 reads "12×", while a missing or zero count is passed on without the sign.
 */
const describeItem = (item: RankedItem, rank: number) => ({
  tmp_report_column: rank,
  tmp_report_label: item.report_label,
  tmp_report_content: item.report_content,
  tmp_report_count: item.report_count && `${item.report_count}×`,
});

/** What was billed of each kind of item, and which codes most often, as far as the practice's discipline bills them. */
export class ReportBillingStatistics extends Controller {
  handleSetView(args: { el: HTMLElement; reportBillingStatistics: Statistics }, cb: Callback<unknown[]>): void {
    const { el, reportBillingStatistics: query } = args;
    const offset = query.report_billing_statistics_current_ctx ?? 0;
    const take = (answer: Statistics) => {
      // An amount of "0.00" turns into the number 0 and drops out, while an object in the list
      // turns into NaN and is kept.
      const figures = figuresIn(answer);
      if (!figures.length) return undefined;
      // The content must be drawn before its table and summary can be found in it.
      draw(el, views.ReportBillingStatistics.content);
      const table = find(el, '#reportbillingstatistics-statistics');
      this.setViewSummary(find(el, '#reportbillingstatistics-summary'), answer);
      this.setViewStatistics(table, answer, offset);
      drawRankSelect(el, (chosen) => this.handleBlockReq(table, query, chosen));
      return figures;
    };
    this.getReportBillingStatistics(blockOf(query, offset), tabAnswer(el, cb, take));
  }

  setViewSummary(el: HTMLElement, answer: Statistics): void {
    const amounts = AMOUNTS.map((kind) => [
      `tmp_report_billing_statistics_total_${kind}`,
      money(answer[`report_billing_statistics_total_${kind}`]),
    ]);
    withKinds((isShown) => {
      const shown = {
        ...Object.fromEntries(amounts),
        tmp_report_billing_statistics_total_patient: answer.report_billing_statistics_total_patient,
        tmp_report_billing_statistics_total_account: answer.report_billing_statistics_total_account,
        tmp_show_lab_code: shownIf(isShown.lab_code),
        tmp_show_medicine: shownIf(isShown.medicine),
        tmp_show_material: shownIf(isShown.material),
      };
      draw(el, views.ReportBillingStatistics.summary, shown);
    });
  }

  setViewStatistics(el: HTMLElement, answer: Statistics, offset: number): void {
    const { listHeadings, listHeadingsInner, listItem, listItemInner, listItemEmpty } = views.ReportBillingStatistics;
    // With an offset of 10 the first heading is 11, and the first item of a block, at index 0,
    // gets rank 10 + 0 + 1 = 11 as well.
    const ranks = Array.from({ length: RANKS_IN_BLOCK }, (_, i) => ({ tmp_report_column: offset + i + 1 }));
    withKinds((isShown) => {
      const rows = RANKINGS.filter(([kind]) => isShown[kind]).map(([kind, label]) => {
        // A kind that is shown keeps its row even without items: when the rendered items are empty
        // text, listItemEmpty takes their place.
        const block = answer[`report_billing_statistics_top_${kind}`] ?? [];
        const items = block.map((item, i) => describeItem(item, offset + i + 1));
        return fill(listItem, { label, 'list-items': boundRows(items, listItemInner) || listItemEmpty });
      });
      const headings = boundRows(ranks, listHeadingsInner, listHeadings);
      draw(el, fill(views.List.list, { 'list-items': headings + rows.join('') }));
    });
  }

  private handleBlockReq(table: HTMLElement, query: Statistics, offset: number): void {
    // Emptied before asking, so the old ranks do not stand beside the new choice while the answer
    // is awaited.
    table.replaceChildren();
    const take = (answer: Statistics) => this.setViewStatistics(table, answer, offset);
    this.getReportBillingStatistics(blockOf(query, offset), blockAnswer(table, take));
  }
}
