import type { Scope } from '../../e2e/steps';
import type { Callback, Data } from '../../src/models';
import type { ReportBill } from '../../src/models/reports/rows';

type Summary = Data<'ReportDaySummary'>;

export interface TimedReport {
  /** Of its class, without "Report". */
  name: string;
  /** What the names of its fields begin with. */
  prefix: string;
  /** What stands before a bill's uuid in its key. */
  keyPrefix?: string;
  /** Selects the figure of its page that is the number of bills. */
  count: string;
}

const BILLS_A_DAY = 20;
const BILLS_AN_ACCOUNT = 3;

/** As soon as a request could be answered, but in a task of its own, so that the browser draws in between. */
function soon(task: () => void): void {
  const { port1, port2 } = new MessageChannel();
  port1.onmessage = task;
  port2.postMessage(null);
}

const painted = () => new Promise((done) => requestAnimationFrame(() => setTimeout(done)));

/** Ten claims, as the server sends them. */
async function sampleBills(): Promise<ReportBill[]> {
  const query = { report_day_summary_is_claims: true, report_day_is_scheme_claims: true };
  const ask = (report_day_summary_ctx_data: true | string[]) =>
    new Promise<Summary | null>((done) => {
      const record = (window as Scope).Store.ReportDaySummary({ ...query, report_day_summary_ctx_data });
      record.get(record, (_error, answer) => done(answer));
    });
  const keys = (await ask(true))?.report_day_summary_ctx_data;
  return (await ask(Array.isArray(keys) ? keys.slice(0, 10) : []))?.report_day_summary_bill ?? [];
}

/** Its patient owes all of it, so that every report has it once. */
function billOf(samples: ReportBill[], bill_id: number): ReportBill {
  const sample = structuredClone(samples[bill_id % samples.length]);
  const bill_timestamp = new Date(Date.UTC(2024, 0, Math.ceil(bill_id / BILLS_A_DAY))).toISOString();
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

/** The time from "Generate Report" to the print window, for reports of so many bills, one after the other. */
export async function timeReport({ report, sizes }: { report: TimedReport; sizes: number[] }): Promise<number[]> {
  const app = window as Scope;
  const { name, prefix, keyPrefix = '', count } = report;
  const samples = await sampleBills();
  // A report's pause before it prints is no work.
  const wait = window.setTimeout.bind(window);
  Object.assign(window, { setTimeout: (task: () => void) => wait(task) });

  const times: number[] = [];
  for (const size of sizes) {
    const answer = (keys: unknown) =>
      Array.isArray(keys)
        ? { [`${prefix}_bill`]: keys.map((key) => billOf(samples, Number(key.slice(keyPrefix.length)))) }
        : { [`${prefix}_ctx_data`]: Array.from({ length: size }, (_, i) => `${keyPrefix}${i + 1}`) };
    app.Lightbox.removeViewFullscreen();
    app.App.init('Report');
    app.ReportSearch.handleDoReportInitUi(name);
    Object.assign(Reflect.get(app, `Report${name}`), {
      [`getReport${name}`]: (query: Record<string, unknown>, cb: Callback<object>) =>
        soon(() => cb(null, answer(query[`${prefix}_ctx_data`]))),
    });
    await painted();

    const start = performance.now();
    await new Promise<void>((done) => {
      window.open = () => {
        done();
        return null;
      };
      document.querySelector<HTMLFormElement>('.report-form form')?.requestSubmit();
    });
    await painted();
    times.push(performance.now() - start);
    if (document.querySelector(`.report-preview ${count}`)?.textContent !== `${size}`)
      throw new Error('bills are missing');
  }
  return times;
}
