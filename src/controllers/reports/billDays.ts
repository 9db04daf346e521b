/** The days of the transactions and of the audit trail, and the sums of bills. Data in, data out. */

import { sumOf } from '../../models/groups';
import type { ReportBill } from '../../models/reports/rows';
import { datePartOf } from '../../utils/Datetime';
import { fromCents, inCents } from '../../utils/money';
import { sortData, sortDatesDataObj } from '../../utils/Sort';
import { type Figures, figuresOf } from '../bills/billFigures';

export type BillDay = [date: string, bills: ReportBill[]];

/** The days of capture, or of service, in their order. Within a day the bills keep theirs. */
export function byDay(bills: readonly ReportBill[], byDos = false): BillDay[] {
  const days: Record<string, ReportBill[]> = {};
  for (const bill of bills) {
    const moment = (byDos && bill.bill_meta?.bill_meta_dos) || bill.bill_bill?.bill_timestamp;
    const date = datePartOf(moment);
    days[date] ??= [];
    days[date].push(bill);
  }
  return Object.entries(sortDatesDataObj(days));
}

/** By the first letter of the patient's name alone. A name that begins with no letter keeps its place. */
export function byInitial(bills: readonly ReportBill[]): ReportBill[] {
  const named = bills.map((bill) => {
    const { person_first_name, person_middle_names, person_last_name } = bill.bill_person ?? {};
    return { bill, name: person_first_name || person_middle_names || person_last_name };
  });
  return sortData(named, 'name', false, true).map(({ bill }) => bill);
}

/** Amounts: what was billed, and what is still owed of it. */
export function amountsOf(bills: readonly ReportBill[]) {
  const figures = bills.map(figuresOf);
  const cents = (name: keyof Figures) => sumOf(figures, (own) => inCents(own[name]));
  const [scheme, patient] = [cents('scheme'), cents('patient')];
  return {
    billed: fromCents(cents('total')),
    scheme: fromCents(scheme),
    patient: fromCents(patient),
    owed: fromCents(scheme + patient),
  };
}
