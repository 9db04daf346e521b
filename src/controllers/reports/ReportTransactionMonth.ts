/*
 * Builds the monthly statement of debits and credits from a form with pickers and switches. Picked
 * locations and administrators are kept in `picks` as they change, while doctors and switches are
 * read when the form is submitted. The opening request sends the full criteria and brings the
 * context, the bank details and the consultation codes. The batches then gather rows, and each
 * drawing sorts and counts the gathered rows again before it hands totals and sections to the
 * page; printing follows the final one.
 */
import type { Callback, Data, Id } from '../../models';
import type { Transaction } from '../../models/reports/batched';
import { find, findAll, setSwitch, toggle } from '../../toolkit';
import { controller, getDataFromUi, Store, utils } from '../../utils';
import { dateRangeChecks } from '../../utils/Validation';
import { views } from '../../views';
import { fetchBatches, isNoData } from './batchedFetch';
import { drawMonthPage } from './monthPage';
import { countedRows, factsOf, sectionsOf, sortByDay } from './monthSections';
import { monthTotals } from './monthTotals';
import { filteredBy, ReportScreen } from './reportScreen';

type Criteria = Data<'ReportTransactionMonth'>;

const DATES = ['report_transaction_month_start_date', 'report_transaction_month_end_date'] as const;
const SERVICES = 'report_transaction_month_services';
const SCHEME_CLAIMS = 'report_transaction_month_services_scheme';
const PRIVATE_BILLS = 'report_transaction_month_services_private';

/** Every batch repeats these. */
const BATCH_SWITCHES = [
  'report_transaction_month_payments',
  'report_transaction_month_journals',
  'report_transaction_month_era',
  'report_transaction_month_detailed',
] as const;

const SWITCHES = [
  SERVICES,
  SCHEME_CLAIMS,
  PRIVATE_BILLS,
  ...BATCH_SWITCHES,
  'report_transaction_month_vat',
  'report_transaction_month_dos',
  'report_transaction_month_pay_dos',
] as const;

/** "Services" only switches the first two. */
const KINDS = [
  SCHEME_CLAIMS,
  PRIVATE_BILLS,
  'report_transaction_month_payments',
  'report_transaction_month_journals',
  'report_transaction_month_era',
] as const;

const DOCTORS = '#report_transaction_month_att_doc_input';
const ADMINISTRATORS = '#reporttransactionmonth-scheme-input';

const PRINT_DELAY_MS = 3000;

/** Nothing without a pick, so that the field is not sent. */
const idsOf = <Row>(picks: Row[] | null, idOf: (pick: Row) => Id | undefined) =>
  picks?.length ? picks.flatMap((pick) => idOf(pick) ?? []) : undefined;

/** All debits and credits of a period, payer by payer, with a summary by category. */
export class ReportTransactionMonth extends ReportScreen {
  /** The picked locations and administrators. */
  private readonly picks: Criteria = {};

  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    // The form starts with the span from the first of the month to today.
    const period = () => ({ [DATES[0]]: utils.datetime.startOfMonth(), [DATES[1]]: utils.datetime.today() });
    this.setViewForm(el, views.ReportTransactionMonth.contentControls, period, cb);
    controller('PracticeLocation').handleSetViewSelectMulti(
      { elId: find(el, '#report_transaction_month_pos_input') },
      (_error, locations) => {
        this.picks.report_transaction_month_location_id = idsOf(locations, ({ pos_id }) => pos_id);
      },
    );
    // The callback does nothing because the doctors are not kept in `picks`; the submit handler
    // asks this picker for them.
    controller('PracticeContact').handleSetViewSelect(
      { elId: find(el, DOCTORS), multi: true, initSession: true },
      () => {},
    );
    controller('MedicalScheme').handleSetViewSelectAdmin({ el: find(el, ADMINISTRATORS) }, (_error, admins) => {
      this.picks.report_transaction_month_scheme = idsOf(admins, (admin) => admin.medical_scheme_admin_id);
    });
  }

  /**
   * Keeps the form in step with its switches: scheme claims show or hide the administrators, and
   * "Services" shows or hides its block and sets both of its kinds. Other switches change nothing
   * here.
   */
  handleDoUpdateMeta({ id, checked }: HTMLInputElement): void {
    if (id === SCHEME_CLAIMS) toggle(find(this.el, ADMINISTRATORS), checked);
    if (id !== SERVICES) return;
    toggle(find(this.el, '#reporttransactionmonth-services-input'), checked);
    // `notify` makes each switch report its change, which leads back into this handler. That is
    // how turning off "Services" also hides the administrators, through the branch for scheme
    // claims.
    for (const kind of [SCHEME_CLAIMS, PRIVATE_BILLS]) setSwitch(this.switchOf(kind), checked, { notify: true });
  }

  handleDoReportTransactionMonthUi(form: HTMLElement): void {
    const typed = getDataFromUi(form, Store.ReportTransactionMonth());
    if (!this.passes(dateRangeChecks(typed, DATES, { inOrder: true }))) return;
    // The request is put together inside the callback because the chosen doctors are known only
    // there.
    controller('PracticeContact').handleGetSelectDoctorMulti(DOCTORS, (_error, doctors) => {
      const switches = this.readSwitches(SWITCHES);
      // The order of the spreads matters: the line that clears the administrators must follow
      // `picks`, which still holds them after their picker was hidden.
      const reportTransactionMonth = Store.ReportTransactionMonth({
        ...typed,
        ...this.picks,
        ...switches,
        // Their picker is hidden then, and what cannot be seen must narrow nothing.
        ...(!switches[SCHEME_CLAIMS] && { report_transaction_month_scheme: undefined }),
        report_transaction_month_practice_contact_id: idsOf(doctors, (doctor) => doctor.practice_contact_id),
      });
      const { employer_practice_name, employer_practice_number } = controller('Session').getEmployer() ?? {};
      // When no list of doctors comes back, the session's employer names the report instead.
      const named = doctors?.map(controller('PracticeContact').convertPracticeContactToPractice) ?? [
        { practice_name: employer_practice_name, practice_number: employer_practice_number },
      ];
      const subject = named.map(
        ({ practice_name = '', practice_number = '' }) => `${practice_name} ${practice_number}`,
      );
      // Reads the picks as the page shows them and skips those in a hidden block, so the head
      // names no administrator that the criteria leave out.
      const picked = findAll(this.el, '.picks span').filter((pick) => !pick.closest('.display-none'));
      this.handleSetViewPrint({
        reportTransactionMonth,
        subject: subject.join(', '),
        filtered: filteredBy(...picked.map((pick) => pick.textContent), ...this.readKinds(KINDS)),
      });
    });
  }

  handleSetViewPrint({
    reportTransactionMonth: asked,
    subject,
    filtered,
  }: {
    reportTransactionMonth: Criteria;
    subject: string;
    filtered: string;
  }) {
    // Binds a query and leaves the context to the caller. The opening passes the full criteria
    // this way, the batches just their switches.
    const sending = (query: Criteria) => (report_transaction_month_ctx_data: true | string[], cb: Callback<Criteria>) =>
      this.getReportTransactionMonth(Store.ReportTransactionMonth({ ...query, report_transaction_month_ctx_data }), cb);

    this.open(sending({ ...asked, report_transaction_month_bill: [] }), (opened) => {
      // `isNoData` has to be asked before the keys are counted, since `Object.keys(true)` is empty
      // as well. A missing context becomes `[]` and is refused like an empty list.
      const { report_transaction_month_ctx_data: context, report_transaction_month_bank_detail } = opened;
      // Here an empty list means that nothing matched, while true gives an empty report.
      if (!isNoData(context) && Object.keys(context ?? []).length === 0) {
        return this.refuse('%stringz_validation_nodatafoundforsearchcriteria%', DATES);
      }
      // The bank details come with the opening answer alone, so they are added to the criteria
      // here for each later drawing.
      const criteria = { ...asked, report_transaction_month_bank_detail };
      const summaryOptions = {
        isDetailed: asked.report_transaction_month_detailed,
        consultations: opened.report_transaction_month_cons,
      };
      const run = this.startRun(views.ReportTransactionMonth.contentPreview, { goesOn: (isDrawn) => isDrawn });
      // Each drawing replaces this array with the sorted one. `merge` reads the variable anew on
      // each call and so adds to the current array.
      let rows: Transaction[] = [];
      fetchBatches<Criteria, Transaction>(run, {
        context,
        send: sending(Object.fromEntries(BATCH_SWITCHES.map((name) => [name, asked[name]]))),
        rowsOf: (answer) => answer.report_transaction_month_bill ?? [],
        identityOf: (row) => factsOf(row).identity,
        merge: (fresh) => rows.push(...fresh),
        draw(isFinal) {
          rows = sortByDay(rows);
          // Works on the rows gathered so far and not just the fresh ones, because a later batch
          // can settle an earlier row: a journal drops out once its bill turns up as deleted.
          // `rows` itself keeps them all, and totals and sections share the one counted list.
          const counted = countedRows(rows);
          drawMonthPage(run.preview, {
            criteria,
            subject,
            filtered,
            totals: monthTotals(counted, summaryOptions),
            ...sectionsOf(counted),
          });
          if (isFinal) run.print(PRINT_DELAY_MS);
        },
      });
    });
  }
}
