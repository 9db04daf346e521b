/*
 * Draws the debts of one side, patients or schemes, in groups with their sums by age. The form
 * handler wants at least one age bucket ticked before it builds the criteria. An opening request
 * then brings the context with which the bills are fetched, and each draw writes the page first
 * and the groups into it afterwards. The account switch decides the side for the whole run.
 */
import type { Callback, Data } from '../../models';
import { AGE_BUCKETS, type AgedCents } from '../../models/money/ageBuckets';
import { find } from '../../toolkit';
import { boundRows, drawList, drawTotals, Store, utils } from '../../utils';
import { moneyOfCents } from '../../utils/money';
import { views } from '../../views';
import type { Side } from '../bills/billFigures';
import type { StoredBill } from '../bills/storedBill';
import { main } from '../shell/main';
import type { SessionEmployer } from '../shell/Session';
import { type AgedRow, analyse } from './ageing';
import { drawAgePage, fetchDebts } from './ageReports';
import { ReportScreen } from './reportScreen';

type Criteria = Data<'ReportAgeAnalysis'>;

/**
 * Built from the shared bucket list, so the form's switches have to carry the same bucket names.
 */
const BUCKET_SWITCHES = AGE_BUCKETS.map((bucket) => `report_age_analysis_is_${bucket}` as const);

/**
 * A sum named x becomes report_total_x under the prefix report, used for rows, and tmp_total_x
 * under tmp, used for the totals line.
 */
const amountsOf = (prefix: string, sums: AgedCents) =>
  Object.fromEntries(Object.entries(sums).map(([name, cents]) => [`${prefix}_total_${name}`, moneyOfCents(cents)]));

const describe = ({ label, cents }: AgedRow) => ({ report_label: label, ...amountsOf('report', cents) });

function drawGroups(page: HTMLElement, bills: readonly StoredBill[], side: Side, isDetailed?: boolean): void {
  const { listItem, listItemInner, listItemHeaddingPatient, listItemHeaddingScheme, listItemTotal } =
    views.ReportAgeAnalysis;
  const { groups, cents } = analyse(bills, side);
  // The rows of a group's people are rendered first and placed as text inside the group's own row.
  // Without the detailed switch that field is an empty string.
  const rows = groups.map((group) => ({
    ...describe(group),
    report_detailed: isDetailed ? boundRows(group.people.map(describe), listItemInner, views.List.list) : '',
  }));
  const el = find(page, side === 'patient' ? '[id="report-billlist"]' : '[id="report-claimlist"]');
  drawList(el, {
    rows,
    item: listItem,
    headings: side === 'patient' ? listItemHeaddingPatient : listItemHeaddingScheme,
  });
  drawTotals(el, listItemTotal, amountsOf('tmp', cents));
}

/** What the patients owe, account by account, or what the schemes owe; each by its age. */
export class ReportAgeAnalysis extends ReportScreen {
  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    this.setViewForm(el, views.ReportAgeAnalysis.contentControls, () => ({}), cb);
  }

  handleDoReportAgeAnalysisUi(): void {
    const buckets = this.readSwitches(BUCKET_SWITCHES);
    // Fails when no bucket is exactly true; one ticked bucket is enough.
    const fails = () => !Object.values(buckets).includes(true);
    if (!this.passes([{ fails, key: '%stringz_validation_invalidinputspanrequired%', fields: [] }])) return;
    const { doctorId, practice } = this.readSubject(...this.readKinds(BUCKET_SWITCHES));
    const reportAgeAnalysis = Store.ReportAgeAnalysis({
      ...buckets,
      ...this.readSwitches(['report_age_analysis_account', 'report_age_analysis_detailed']),
      report_age_analysis_date: utils.datetime.today(),
      report_age_analysis_location_id: main.location ?? undefined,
      report_age_analysis_practice_contact_id: doctorId,
    });
    this.handleSetViewPrint({ reportAgeAnalysis, practice });
  }

  handleSetViewPrint(args: { reportAgeAnalysis: Criteria; practice?: SessionEmployer }): void {
    const { reportAgeAnalysis: criteria, practice } = args;
    const { contentPreview, wrapper } = views.ReportAgeAnalysis;
    // Without the account switch, unset or false, the report is about the schemes.
    const side = criteria.report_age_analysis_account ? 'patient' : 'scheme';
    const sending = (query: Criteria) => (report_age_analysis_ctx_data: true | string[], cb: Callback<Criteria>) =>
      this.getReportAgeAnalysis(Store.ReportAgeAnalysis({ ...query, report_age_analysis_ctx_data }), cb);

    const opening = { ...criteria, report_age_analysis_claims: [], report_age_analysis_bill: [] };
    this.open(sending(opening), (opened) => {
      const run = this.startRun(contentPreview);
      fetchDebts<Criteria>(run, {
        context: opened.report_age_analysis_ctx_data,
        send: sending({}),
        rowsOf: (answer) => answer.report_age_analysis_bill ?? [],
        draw({ [side]: bills }) {
          // The page goes first, because drawGroups looks up its list inside the same preview.
          // Only the chosen side is handed on as debtors.
          drawAgePage(run.preview, { wrapper, prefix: 'report_age_analysis', practice, debtors: { [side]: bills } });
          drawGroups(run.preview, bills, side, criteria.report_age_analysis_detailed);
        },
      });
    });
  }
}
