/*
 * Takes the criteria from the form, fetches the matching rows in batches and draws them as one
 * section per day, with a grand total at the end. A first request brings the keys of the rows, and
 * later requests bring the rows for a list of keys. Each batch is merged into a map of days that
 * belongs to the run, and the whole preview is drawn again from that map. The mode switch decides
 * which kinds are offered, which privilege is needed and which totals are shown.
 */
import type { Callback, Data } from '../../models';
import type { Transaction } from '../../models/reports/batched';
import { find, parse, setSwitch, toggle } from '../../toolkit';
import { bound, controller, draw, fill, getDataFromUi, Store, shownIf, utils } from '../../utils';
import { money } from '../../utils/money';
import { dateRangeChecks } from '../../utils/Validation';
import { views } from '../../views';
import { main } from '../shell/main';
import { fetchBatches, isNoData } from './batchedFetch';
import { addToDays, type Day, isWanted, KIND_SWITCHES, type Kind, keyOf, kindOf, totalsOf } from './daySummary';
import { headingOf, ReportScreen, type Subject, todayIn } from './reportScreen';

type Criteria = Data<'ReportDaySummary'>;

interface Printing {
  reportDaySummary: Criteria;
  practice: Subject['practice'];
}

const DATES = ['report_day_summary_start_date', 'report_day_summary_end_date'] as const;
/**
 * Names both the switch on the form and the field of the criteria, so the two must stay the same.
 */
const MODE = 'report_day_summary_is_claims';

/**
 * The mode of a kind is read from the end of its switch name: `report_day_is_scheme_claims`
 * belongs to the claims, `report_day_is_private_payments` to the money received. A new switch has
 * to keep to this ending.
 */
const kindsOf = (isClaims: boolean) =>
  Object.values(KIND_SWITCHES).filter((kind) => kind.endsWith('claims') === isClaims);

function drawBills(el: HTMLElement, rows: Transaction[]): void {
  const { listItemReportBill: item, listItemReportInnerBill: innerListItem } = views.ReportDaySummary;
  const list = controller('BillList');
  list.setViewListReportCustom(el, rows, { item, headings: views.BillList.listItemReportHeaddings, innerListItem });
  list.setViewListReportTotals(el, rows);
}

function drawRemittances(el: HTMLElement, rows: Transaction[]): void {
  const { listItemReportEra: item, listItemReportInnerEra: inner } = views.ReportDaySummary;
  controller('EraList').setViewListReportCustom(el, rows, item, views.EraList.listItemReportHeaddings, inner);
  controller('EraList').setViewListReportTotals(el, rows);
}

function drawPayments(el: HTMLElement, rows: Transaction[]): void {
  const { listItemReportPay: item, listItemReportInnerPay: inner } = views.ReportDaySummary;
  controller('PayList').setViewListReportCustom(el, rows, item, views.PayList.listItemReportHeaddings, inner);
  controller('PayList').setViewListReportTotals(el, rows);
}

/**
 * Ties each kind of row to the element that takes its list and to the function that draws it. The
 * ids must match those in the `content` template, and the order here is only the order of drawing.
 */
const LISTS: [Kind, id: string, drawRows: typeof drawBills][] = [
  ['claims', 'report-claimslist', drawBills],
  ['privateBills', 'report-billlist', drawBills],
  ['remittances', 'report-erapaylist', drawRemittances],
  ['schemePayments', 'report-medicalpaylist', drawPayments],
  ['privatePayments', 'report-patientpaylist', drawPayments],
];

/** The template bound with the sums of the days, as elements that are not in the page yet. */
function withTotals(template: string, days: Day[], criteria: Criteria, more?: object): DocumentFragment {
  // Amounts become money texts under `tmp_` names, while counts go in as plain numbers. `more` is
  // spread last, so it wins over a total of the same name.
  const { counts, amounts } = totalsOf(days);
  const texts = Object.entries(amounts).map(([name, amount]) => [`tmp_${name}`, money(amount)]);
  const mode = { tmp_show_claims: shownIf(criteria[MODE]), tmp_show_payments: shownIf(!criteria[MODE]) };
  const markup = bound(template, { ...counts, ...Object.fromEntries(texts), ...mode, ...more });
  return parse(utils.stringz.bindStringsToUi(markup));
}

/**
 * The totals are bound for this one day. A kind without rows loses the parent of its list element
 * too, so that no empty block is left on the paper.
 */
function sectionOf(date: string, day: Day, criteria: Criteria): DocumentFragment {
  const { wrapperPlain, content } = views.ReportDaySummary;
  const section = withTotals(fill(wrapperPlain, { 'report-day-totals': content }), [day], criteria, {
    report_day_id: date,
  });
  for (const [kind, id, drawRows] of LISTS) {
    const el = find(section, `[id="${id}"]`);
    if (day[kind].length) drawRows(el, day[kind]);
    else el.parentElement?.remove();
  }
  return section;
}

/** The days so far, in order. Their sum stands below them once they are all there. */
function drawReport(
  el: HTMLElement,
  days: Map<string, Day>,
  { reportDaySummary: criteria, practice }: Printing,
  isFinal: boolean,
): void {
  // Drawing the wrapper again replaces the earlier preview, so the sections of former batches are
  // not doubled.
  draw(el, views.ReportDaySummary.wrapper, { ...practice, ...headingOf(criteria[DATES[0]], criteria[DATES[1]]) });
  const content = find(el, '[id="report-content"]');
  // The map holds the days as the answers brought them. If the first batch has 3 March and the
  // second 1 March, the sorting puts 1 March on top.
  const inOrder = Object.entries(utils.sort.sortDatesDataObj(Object.fromEntries(days)));
  for (const [date, day] of inOrder) content.append(sectionOf(date, day, criteria));
  if (isFinal) content.append(withTotals(views.ReportDaySummary.contentSummary, [...days.values()], criteria));
}

/**
 * An answer may lack any of the three lists, and a missing one counts as empty.
 */
const rowsOf = (answer: Criteria): Transaction[] => [
  ...(answer.report_day_summary_bill ?? []),
  ...(answer.report_day_summary_pay ?? []),
  ...(answer.report_day_summary_era_pay ?? []),
];

/** The claims captured, or the money received, day by day. */
export class ReportDaySummary extends ReportScreen {
  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    this.setViewForm(el, views.ReportDaySummary.contentControls, todayIn(DATES), cb);
    // The form has to be drawn first, as the switch is part of it. With `notify` the change is
    // announced, so that the kinds follow the mode from the start.
    setSwitch(this.switchOf(MODE), true, { notify: true });
  }

  /** The mode offers its own kinds, all switched on. */
  handleDoUpdateMeta({ id, checked: isClaims }: HTMLInputElement): void {
    // Without this check, switching off a single kind would be taken for a change of mode and
    // would turn the form over to payments.
    if (id !== MODE) return;
    toggle(find(this.el, '#report_claims'), isClaims);
    toggle(find(this.el, '#report_payments'), !isClaims);
    for (const kind of kindsOf(isClaims)) setSwitch(this.switchOf(kind), true);
    // The kinds of the hidden mode must go off as well, because all the switches are read into the
    // criteria, seen or not.
    for (const kind of kindsOf(!isClaims)) setSwitch(this.switchOf(kind), false);
  }

  handleDoReportDaySummaryUi(form: HTMLElement): void {
    const typed = getDataFromUi(form, Store.ReportDaySummary());
    // Nothing is read further or sent until the dates pass, so the form stays as it was typed.
    if (!this.passes(dateRangeChecks(typed, DATES, { inOrder: true }))) return;
    const { doctorId, practice } = this.readSubject(...this.readKinds(kindsOf(this.switchOf(MODE).checked)));
    const reportDaySummary = Store.ReportDaySummary({
      ...typed,
      ...this.readSwitches([MODE, 'report_day_summary_detailed', ...Object.values(KIND_SWITCHES)]),
      report_day_summary_location_id: main.location ?? undefined,
      report_day_summary_practice_contact_id: doctorId,
    });
    this.handleSetViewPrint({ reportDaySummary, practice });
  }

  handleSetViewPrint(printing: Printing): void {
    const { reportDaySummary: criteria, practice } = printing;
    // Claims and payments have privileges of their own, and without the right one the method ends
    // before any request.
    const privilege = criteria[MODE] ? 'ReportDaySummaryClaim' : 'ReportDaySummaryPayment';
    if (!controller('UserPrivilege').allows(privilege, 'VIEW')) return;
    // `true` asks for the keys of all matching rows, a list asks for the rows behind those keys.
    // The criteria go along both times, with the context spread last so that it replaces any
    // earlier one.
    const send = (report_day_summary_ctx_data: true | string[], cb: Callback<Criteria>) =>
      this.getReportDaySummary(Store.ReportDaySummary({ ...criteria, report_day_summary_ctx_data }), cb);

    this.open(send, ({ report_day_summary_ctx_data: context }) => {
      if (isNoData(context)) {
        return this.refuse('%stringz_validation_nodatafoundfordaterange%', DATES, practice.tmp_filtered);
      }
      const run = this.startRun(views.ReportDaySummary.contentPreview);
      // Made anew for each run, so the rows of one report cannot slip into the next.
      const days = new Map<string, Day>();
      // A listed row is kept even if its kind is not wanted, since its key would otherwise stay
      // open and be asked for again. `addToDays` gets the criteria too and leaves such a row out
      // of the sums.
      const isListed = (row: Transaction) => Object.values(context ?? []).includes(keyOf(row));
      fetchBatches<Criteria, Transaction>(run, {
        context,
        send,
        // An answer may hold others beside those that are listed.
        rowsOf: (answer) => rowsOf(answer).filter((row) => isWanted(row, criteria) || isListed(row)),
        keyOf,
        // Rows of one remittance share a key, so a repeated key is a further part here and not a
        // duplicate to drop.
        isPart: (row) => kindOf(row) === 'remittances',
        progress: 'received',
        // Only merges; the drawing is left to `draw`, which prints when it is told that the run is
        // final.
        merge: (rows) => addToDays(days, rows, criteria),
        draw(isFinal) {
          drawReport(run.preview, days, printing, isFinal);
          if (isFinal) run.print();
        },
      });
    });
  }
}
