import type { Scope } from '../../e2e/steps';
import type { Callback, Data } from '../../src/models';
import type { ReportBill } from '../../src/models/reports/rows';

type Summary = Data<'ReportDaySummary'>;

const BILLS_A_DAY = 20;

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

/** The time from "Generate Report" to the print window, for summaries of so many bills, one after the other. */
export async function timeDaySummaries(sizes: number[]): Promise<number[]> {
  const app = window as Scope;
  const samples = await sampleBills();
  const billOf = (key: string): ReportBill => {
    const bill_id = Number(key.slice('BIL'.length));
    const sample = structuredClone(samples[bill_id % samples.length]);
    const bill_timestamp = new Date(Date.UTC(2024, 0, Math.ceil(bill_id / BILLS_A_DAY))).toISOString();
    return {
      ...sample,
      bill_id,
      bill_bill: { ...sample?.bill_bill, bill_id, bill_uuid: `${bill_id}`, bill_timestamp },
    };
  };

  const times: number[] = [];
  for (const size of sizes) {
    Object.getPrototypeOf(app.ReportDaySummary).getReportDaySummary = (query: Summary, cb: Callback<Summary>) => {
      const keys = query.report_day_summary_ctx_data;
      const answer = Array.isArray(keys)
        ? { report_day_summary_bill: keys.map(billOf) }
        : { report_day_summary_ctx_data: Array.from({ length: size }, (_, i) => `BIL${i + 1}`) };
      soon(() => cb(null, answer));
    };
    app.Lightbox.removeViewFullscreen();
    app.App.init('Report');
    app.ReportSearch.handleDoReportInitUi('DaySummary');
    await painted();

    const start = performance.now();
    await new Promise<void>((done) => {
      window.open = () => {
        done();
        return null;
      };
      document.querySelector<HTMLFormElement>('#reportdaysummary-form')?.requestSubmit();
    });
    await painted();
    times.push(performance.now() - start);
    if (document.querySelector('#report-summary dd')?.textContent !== `${size}`) throw new Error('bills are missing');
  }
  return times;
}
