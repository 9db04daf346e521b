/** What the age analysis and the transaction age share: their fetch, and the head of their page. */
import { draw, shownIf, utils } from '../../utils';
import { moneyOfCents } from '../../utils/money';
import type { StoredBill } from '../bills/storedBill';
import type { SessionEmployer } from '../shell/Session';
import { type Debtors, debtTotals, owedByPatients, owedBySchemes } from './ageing';
import { type Batches, fetchBatches } from './batchedFetch';
import type { ReportRun } from './reportRun';

interface AgeFetch<Answer> extends Pick<Batches<Answer, StoredBill>, 'context' | 'send' | 'rowsOf'> {
  draw(debtors: Debtors): void;
}

/** Draws the report as its bills come in, and prints it once they all have. */
export function fetchDebts<Answer>(run: ReportRun, source: AgeFetch<Answer>): void {
  const debtors = { patient: [] as StoredBill[], scheme: [] as StoredBill[] };
  fetchBatches<Answer, StoredBill>(run, {
    ...source,
    keyOf: (bill) => bill.bill_bill?.bill_uuid ?? '',
    merge(bills) {
      debtors.patient.push(...owedByPatients(bills));
      debtors.scheme.push(...owedBySchemes(bills));
    },
    draw(isFinal) {
      source.draw(debtors);
      if (isFinal) run.print();
    },
  });
}

interface AgePage {
  wrapper: string;
  /** What the names of the report's fields begin with. */
  prefix: string;
  practice?: SessionEmployer;
  /** The lists that the page shows. */
  debtors: Partial<Debtors>;
}

/** The page with its totals, and with its lists still empty. */
export function drawAgePage(el: HTMLElement, { wrapper, prefix, practice, debtors }: AgePage): void {
  const { count, cents } = debtTotals(debtors);
  const fields = {
    ...practice,
    tmp_generation_date: utils.datetime.today(),
    tmp_show_account: shownIf(debtors.patient),
    tmp_show_scheme: shownIf(debtors.scheme),
    [`tmp_${prefix}_total_amount`]: count,
    [`tmp_${prefix}_total_liable`]: moneyOfCents(cents.patient + cents.scheme),
    [`tmp_${prefix}_total_patient_liable`]: moneyOfCents(cents.patient),
    [`tmp_${prefix}_total_scheme_liable`]: moneyOfCents(cents.scheme),
  };
  draw(el, wrapper, fields);
}
