/*
 * Collects the criteria of an account statement, fetches its rows in batches and redraws the paper
 * as they arrive. The form handler checks the dates, adds the switches, the account and the chosen
 * dependant, and hands over to the print method. That sends an opening request, whose context and
 * banking details serve the whole run; the requests after it carry the switches and a context, not
 * the other criteria. The subject is copied when a run starts, and a count shared by the module
 * tells whether a newer statement has been asked for since.
 */
import type { Callback, Data } from '../../models';
import type { Composite } from '../../models/accounts/account';
import { withoutLocation } from '../../models/accounts/reference';
import type { DependantPerson } from '../../models/membership/records';
import type { Transaction } from '../../models/reports/batched';
import { find } from '../../toolkit';
import { controller, getDataFromUi, isSameId, Store, shownIf } from '../../utils';
import { moneyOfCents } from '../../utils/money';
import { dateRangeChecks } from '../../utils/Validation';
import { views } from '../../views';
import { viewedFor } from '../accounts/accountMerges';
import { referenceOf, viewedPatient } from '../accounts/composite';
import { convertAccountDependentToPerson, convertMedicalDependentToPerson, fullNameOf } from '../accounts/people';
import { isStoredMain } from '../membership/cover';
import { fetchBatches, isNoData } from './batchedFetch';
import { describePatient, drawPaper } from './paper';
import { headingOf, ReportScreen, todayIn } from './reportScreen';
import { identityOf, partOf, statementRows, statementTotals } from './statement';
import { emailStatement } from './statementMail';

type Criteria = Data<'ReportAccountStatement'>;
type Dependant = Data<'AccountDependent'>;

const DATES = ['report_account_statement_start_date', 'report_account_statement_end_date'] as const;
const SWITCHES = [
  'report_account_statement_detailed',
  'report_account_statement_include_payments',
  'report_account_statement_include_journals',
  'report_account_statement_outstanding',
] as const;

const PRINT_DELAY_MS = 3000;

/** How many statements were asked for, in any opening of the tab. */
let count = 0;

function describeTotals(rows: readonly Transaction[]) {
  const { counts, cents } = statementTotals(rows);
  // Sums are made in cents and formatted last: 1050 owed by the scheme and 250 by the patient give
  // a liable of 1300 cents.
  const totals = {
    amount_bill: counts.claims,
    amount_pay: counts.payments,
    scheme_liable: moneyOfCents(cents.schemeOwes),
    patient_liable: moneyOfCents(cents.patientOwes),
    liable: moneyOfCents(cents.schemeOwes + cents.patientOwes),
    scheme_liable_pay: moneyOfCents(cents.schemePaid),
    patient_liable_pay: moneyOfCents(cents.patientPaid),
    journal: moneyOfCents(cents.journalled),
    liable_pay: moneyOfCents(cents.schemePaid + cents.patientPaid + cents.journalled),
  };
  // The short names get the template's prefix, so amount_bill is handed on as
  // tmp_report_account_statement_total_amount_bill.
  return Object.fromEntries(
    Object.entries(totals).map(([name, value]) => [`tmp_report_account_statement_total_${name}`, value]),
  );
}

/** What is left out, for the paper's head. */
function narrowingOf(criteria: Criteria): string {
  const kinds = [
    '%stringz_reportdaysummary_claims%',
    criteria.report_account_statement_include_payments && '%stringz_pay_payments%',
    criteria.report_account_statement_include_journals && '%stringz_report_journals%',
  ];
  const outstanding = criteria.report_account_statement_outstanding && '%stringz_paper_outstandingonly%';
  // The kinds are named only if one of them is switched off. With payments on and journals off the
  // text lists claims and payments; with both on it lists no kinds, and is empty unless the
  // outstanding switch is set.
  return [outstanding, ...(kinds.every(Boolean) ? [] : kinds)].filter(Boolean).join(', ');
}

interface Subject {
  account: Composite;
  /** Everybody on the account. */
  people?: Dependant[];
  /** Without one, the statement is for the whole account. */
  dependant?: Dependant;
}

/** Whom the paper names: the one chosen, or else the main member. A private account has none, and is everybody's. */
function patientOf({ account, people = [], dependant }: Subject): DependantPerson | undefined {
  // A chosen dependant is looked up by person id among the scheme's dependants; with nobody chosen
  // the stored main member is taken. Finding no row is normal and leads to the cases below.
  const covered = account.account_medical_dependent?.find((row) =>
    dependant
      ? isSameId(row.medical_scheme_dependent_person_id, dependant.account_dependent_person_id)
      : isStoredMain(row),
  );
  if (covered) return convertMedicalDependentToPerson(covered);
  if (dependant) return convertAccountDependentToPerson(dependant);
  // Also the way taken while the list of people has not arrived, because people is then an empty
  // array.
  if (people.length < 2) return viewedPatient(account);
  // Several people share one record: their full names, joined by commas, all go into the first
  // name.
  return { person_first_name: people.map(convertAccountDependentToPerson).map(fullNameOf).join(', ') };
}

/** `criteria` has the banking details of the opening answer. */
function drawStatement(el: HTMLElement, subject: Subject, criteria: Criteria, rows: readonly Transaction[]): void {
  const { wrapper, content, listItemReport, listItemReportHeaddings, listItemReportInner } =
    views.ReportAccountStatement;
  const isDetailed = criteria.report_account_statement_detailed;
  const person = patientOf(subject) ?? {};
  const account = viewedFor(subject.account, person);
  const membership = account.account_medical_scheme;
  // A membership without an administrator id is left off the paper's head as if there were no
  // scheme.
  const scheme = membership?.medical_scheme_admin_id ? membership : undefined;
  const fields = {
    ...describePatient({ person, reference: referenceOf(account), scheme }),
    ...headingOf(criteria[DATES[0]], criteria[DATES[1]]),
    ...describeTotals(rows),
    tmp_filtered: narrowingOf(criteria),
    tmp_report_dependent: subject.dependant && fullNameOf(person),
    tmp_show_report_bill_totals: shownIf(isDetailed),
    tmp_show_report_pay: shownIf(criteria.report_account_statement_include_payments),
    // They are sums of claims: beside a payment alone, they would say that its payer owes nothing.
    tmp_show_report_sums: shownIf(!rows.length || rows.some((row) => row.bill_id)),
  };
  const bankDetail = criteria.report_account_statement_bank_detail;
  drawPaper(el, { wrapper, content, fields, phones: account.account_phone, bankDetail });
  // Without the detailed switch the inner item is null, and the totals of the bills are hidden by
  // the field above.
  controller('BillList').setViewListReportCustom(find(el, '[id="report-bill"]'), statementRows(rows), {
    item: listItemReport,
    headings: listItemReportHeaddings,
    innerListItem: isDetailed ? listItemReportInner : null,
  });
}

/** Beside another account, by the page's header, the paper might be handed to the wrong patient. */
function isInPlace({ account }: Subject, isDrawn: boolean): boolean {
  // The header's reference decides when it has text, and is compared with the account's reference
  // without its location. When it is absent or empty, the answer is whatever isDrawn says.
  const shown = document.getElementById('app-patient-reference')?.textContent;
  return shown ? shown === withoutLocation(referenceOf(account)) : isDrawn;
}

/** The account's tab "Statement": its claims of a period, with their payments and journals. */
export class ReportAccountStatement extends ReportScreen {
  private cache: Subject = { account: {} };

  handleSetView({ el, account = {} }: { el: HTMLElement; account?: Composite }): void {
    this.cache = { account };
    this.setViewForm(el, views.ReportAccountStatement.contentControls, todayIn(DATES));
    const select = {
      el: find(el, '#report_account_statement_dependent_input'),
      id: 'report_account_statement_dependent',
      accountUuid: referenceOf(account),
      label: '%stringz_report_dependent%',
      switchFirstLabel: '%stringz_report_alldependents%',
    };
    controller('AccountDependentSelect').handleSetViewSelect(select, (_error, chosen) => {
      // An array is taken as everybody on the account and starts the cache afresh, which drops an
      // earlier choice. Anything else is the chosen dependant, and undefined there means the whole
      // account again.
      if (Array.isArray(chosen)) this.cache = { account, people: chosen };
      else this.cache.dependant = chosen;
    });
  }

  handleDoReportAccountStatementUi(form: HTMLElement): void {
    const typed = getDataFromUi(form, Store.ReportAccountStatement());
    if (!this.passes(dateRangeChecks(typed, DATES, { inOrder: true }))) return;
    // The switches are spread after the typed values, so their reading wins for those four fields.
    // Account and dependant come from the cache and not from the form.
    const reportAccountStatement = Store.ReportAccountStatement({
      ...typed,
      ...this.readSwitches(SWITCHES),
      report_account_statement_account_uuid: referenceOf(this.cache.account),
      report_account_statement_dependent_person_id: this.cache.dependant?.account_dependent_person_id,
    });
    this.handleSetViewPrint({ reportAccountStatement });
  }

  handleSetViewPrint({ reportAccountStatement: criteria }: { reportAccountStatement: Criteria }): void {
    // Raised before the request goes out, so an older run stops counting as current at once. The
    // first statement keeps 1; when a second one makes the count 2, the first run's goesOn
    // compares 1 with 2 and gives false.
    const number = ++count;
    // A copy, because a later choice in the select writes into the cache while batches of this
    // statement may still be coming.
    const subject = { ...this.cache };
    const switches = Object.fromEntries(SWITCHES.map((name) => [name, criteria[name]]));
    // Takes the fixed part of the query first and returns the sender, which adds a context to it.
    // The context is spread last and so replaces one that the query already has.
    const sending = (query: Criteria) => (report_account_statement_ctx_data: true | string[], cb: Callback<Criteria>) =>
      this.getReportAccountStatement(Store.ReportAccountStatement({ ...query, report_account_statement_ctx_data }), cb);

    this.open(
      sending({ ...criteria, report_account_statement_bill: [] }),
      ({ report_account_statement_ctx_data: context, report_account_statement_bank_detail }) => {
        // Checked before startRun, so that a search without data ends in a message at the date
        // fields and no run is begun.
        if (isNoData(context)) return this.refuse('%stringz_validation_nodatafoundforsearchcriteria%', DATES);
        const run = this.startRun(views.ReportAccountStatement.contentPreview, {
          goesOn: (isDrawn) => number === count && isInPlace(subject, isDrawn),
        });
        // Shared by all batches of the run: merge appends to it, and each draw shows everything
        // gathered so far with its totals counted anew.
        const rows: Transaction[] = [];
        fetchBatches<Criteria, Transaction>(run, {
          context,
          send: sending(switches),
          rowsOf: (answer) => answer.report_account_statement_bill ?? [],
          identityOf,
          merge: (fresh) =>
            rows.push(...fresh.map((row) => partOf(criteria.report_account_statement_account_uuid, row))),
          draw(isFinal) {
            // The banking details come with the opening answer, so they are put back into the
            // criteria for each draw.
            drawStatement(run.preview, subject, { ...criteria, report_account_statement_bank_detail }, rows);
            // Printing waits for the final draw, since an earlier one may lack rows and have
            // smaller totals.
            if (isFinal) run.print(PRINT_DELAY_MS);
          },
        });
      },
    );
  }

  handleDoEmailStatementUi(): void {
    emailStatement(find(this.el, '.report-preview'), referenceOf(this.cache.account), {
      subject: '%stringz_accountstatement_emailsubject%',
      body: '%stringz_accountstatement_emailbody%',
    });
  }
}
