import type { Scope } from '../../e2e/steps';
import type { Callback, Data } from '../../src/models';
import type { Action } from '../../src/models/reports/books';
import type { ReportBill } from '../../src/models/reports/rows';
import { atRest } from './stopwatch.page';

type Summary = Data<'ReportDaySummary'>;

export interface TimedReport {
  /** Of its class, without "Report". */
  name: string;
  /** What the names of its fields begin with. */
  prefix: string;
  /** What stands before a bill's uuid in its key. */
  keyPrefix?: string;
  /** Selects the figure of its page that is the number of bills. Without one, the rows are counted. */
  count?: string;
}

const BILLS_A_DAY = 20;
const BILLS_AN_ACCOUNT = 3;
const TRAIL_DAYS = 25;

/** As soon as a request could be answered, but in a task of its own, so that the browser draws in between. */
function soon(task: () => void): void {
  const { port1, port2 } = new MessageChannel();
  port1.onmessage = task;
  port2.postMessage(null);
}

/** Ten claims, as the server sends them. */
async function sampleBills(report_day_summary_detailed: boolean): Promise<ReportBill[]> {
  const query = { report_day_summary_is_claims: true, report_day_is_scheme_claims: true, report_day_summary_detailed };
  const ask = (report_day_summary_ctx_data: true | string[]) =>
    new Promise<Summary | null>((done) => {
      const record = (window as Scope).Store.ReportDaySummary({ ...query, report_day_summary_ctx_data });
      record.get(record, (_error, answer) => done(answer));
    });
  const keys = (await ask(true))?.report_day_summary_ctx_data;
  return (await ask(Array.isArray(keys) ? keys.slice(0, 10) : []))?.report_day_summary_bill ?? [];
}

/** Its patient owes all of it, so that every report has it once. */
function billOf(samples: ReportBill[], bill_id: number, day?: string): ReportBill {
  const sample = structuredClone(samples[bill_id % samples.length]);
  const bill_timestamp = new Date(day ?? Date.UTC(2024, 0, Math.ceil(bill_id / BILLS_A_DAY))).toISOString();
  const tmp_response_items = sample?.bill_claim?.tmp_response_items?.map((line) => ({
    ...line,
    Claimed_amount: 0,
    Pat_liable: line.gross_amount,
  }));
  const owed = { bill_scheme_liable: 0, bill_patient_liable: sample?.bill_total };
  return {
    ...sample,
    bill_id,
    bill_bill: { ...sample?.bill_bill, ...owed, bill_id, bill_uuid: `${bill_id}`, bill_timestamp },
    bill_claim: { ...sample?.bill_claim, tmp_response_items },
    bill_account: { account_uuid: `A${Math.ceil(bill_id / BILLS_AN_ACCOUNT)}` },
  };
}

const entryOf = ({ bill_id, bill_bill, bill_person, bill_account }: ReportBill): Action => ({
  action_action: { action_timestamp: bill_bill?.bill_timestamp },
  action_person: bill_person,
  action_type: { action_type_name: 'add' },
  action_child: { meta_type_name: 'mc_bill', bill_id },
  action_account: bill_account,
});

type Query = Record<string, unknown>;

/** What a server with so many bills would answer. The log has an entry for each, and the trail all in one month. */
function answerOf({ name, prefix, keyPrefix = '' }: TimedReport, samples: ReportBill[], size: number, query: Query) {
  const numbers = (from: number, to: number) => Array.from({ length: Math.max(0, to - from) }, (_, i) => from + i + 1);
  const context = query[`${prefix}_ctx_data`];
  if (name === 'DailyAuditTrail') {
    const day = String(query[`${prefix}_start_date`]);
    const end = (Number(day.slice(-2)) * size) / TRAIL_DAYS;
    const from = end - size / TRAIL_DAYS + Number(query[`${prefix}_bill_list_current_ctx`]);
    return { [`${prefix}_bill`]: numbers(from, Math.min(from + 10, end)).map((id) => billOf(samples, id, day)) };
  }
  if (name === 'UserLog') {
    if (context === true) return { [`${prefix}_ctx_data`]: size };
    const from = Number(query[`${prefix}_current_ctx`]);
    return { [`${prefix}_log`]: numbers(from, from + 10).map((id) => entryOf(billOf(samples, id))) };
  }
  return Array.isArray(context)
    ? { [`${prefix}_bill`]: context.map((key) => billOf(samples, Number(key.slice(keyPrefix.length)))) }
    : { [`${prefix}_ctx_data`]: numbers(0, size).map((id) => `${keyPrefix}${id}`) };
}

/** The time from "Generate Report" to the print window, for reports of so many bills, one after the other. */
export async function timeReport({ report, sizes }: { report: TimedReport; sizes: number[] }): Promise<number[]> {
  const app = window as Scope;
  const { name, prefix, count } = report;
  const samples = await sampleBills(name === 'DailyAuditTrail');
  // A report's pause before it prints is no work.
  const wait = window.setTimeout.bind(window);
  Object.assign(window, { setTimeout: (task: () => void) => wait(task) });

  const times: number[] = [];
  for (const size of sizes) {
    app.Lightbox.removeViewFullscreen();
    app.App.init('Report');
    app.ReportSearch.handleDoReportInitUi(name);
    Object.assign(Reflect.get(app, `Report${name}`), {
      [`getReport${name}`]: (query: Query, cb: Callback<object>) =>
        soon(() => cb(null, answerOf(report, samples, size, query))),
    });
    for (const input of document.querySelectorAll<HTMLInputElement>('.report-form .date-picker')) {
      input.value = input.id === `${prefix}_start_date` ? '2024-01-01' : `2024-01-${TRAIL_DAYS}`;
    }
    await atRest();

    const start = performance.now();
    await new Promise<void>((done) => {
      window.open = () => {
        done();
        return null;
      };
      document.querySelector<HTMLFormElement>('.report-form form')?.requestSubmit();
    });
    await atRest();
    times.push(performance.now() - start);
    const shown = count
      ? Number(document.querySelector(`.report-preview ${count}`)?.textContent)
      : document.querySelectorAll('.report-preview .row:not(.row-heading)').length;
    if (shown !== size) throw new Error('bills are missing');
  }
  return times;
}
