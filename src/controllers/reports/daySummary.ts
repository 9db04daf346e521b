/** The day summary's days and their sums. Data in, data out. */

import type { Data } from '../../models';
import type { Transaction } from '../../models/reports/batched';
import { datePartOf } from '../../utils/Datetime';
import { calculateEraTotals, calculatePayTotals, roundToCents } from '../../utils/money';
import { isSchemeBill, stands } from '../bills/storedBill';
import { amountsOf } from './billDays';

/** The lists of a day, each with the switch that asks for it. */
export const KIND_SWITCHES = {
  claims: 'report_day_is_scheme_claims',
  privateBills: 'report_day_is_private_claims',
  remittances: 'report_day_is_era_payments',
  schemePayments: 'report_day_is_scheme_payments',
  privatePayments: 'report_day_is_private_payments',
} as const;

export type Kind = keyof typeof KIND_SWITCHES;

export type Day = Record<Kind, Transaction[]>;

export function keyOf(row: Transaction): string {
  if (row.bill_id) return `BIL${row.bill_bill?.bill_uuid}`;
  return row.pay_id ? `PAY${row.pay_pay?.pay_uuid}` : `ERA${row.era_era?.era_uuid}`;
}

export function kindOf(row: Transaction): Kind {
  if (row.bill_id) return isSchemeBill(row) ? 'claims' : 'privateBills';
  if (row.pay_id) return row.pay_medical_scheme ? 'schemePayments' : 'privatePayments';
  return 'remittances';
}

/** Its kind was asked for, and it is neither reversed nor deleted. */
export const isWanted = (row: Transaction, asked: Data<'ReportDaySummary'>) =>
  !!asked[KIND_SWITCHES[kindOf(row)]] && stands(row);

function dateOf(row: Transaction): string {
  const ofMoney = row.pay_id ? row.pay_pay?.pay_timestamp : row.era_era?.era_timestamp;
  return datePartOf(row.bill_id ? row.bill_bill?.bill_timestamp : ofMoney);
}

/** Files each row that is wanted under the day of its capture. */
export function addToDays(days: Map<string, Day>, rows: readonly Transaction[], asked: Data<'ReportDaySummary'>): void {
  for (const row of rows.filter((row) => isWanted(row, asked))) {
    const date = dateOf(row);
    const day = days.get(date) ?? {
      claims: [],
      privateBills: [],
      remittances: [],
      schemePayments: [],
      privatePayments: [],
    };
    day[kindOf(row)].push(row);
    days.set(date, day);
  }
}

/** Of one day or of all. The two liable amounts are what its rows show as owed; a remittance counts as a payment. */
export function totalsOf(days: readonly Day[]) {
  const rowsOf = (...kinds: Kind[]) => days.flatMap((day) => kinds.flatMap((kind) => day[kind]));
  const bills = rowsOf('claims', 'privateBills');
  const { billed, scheme, patient } = amountsOf(bills);
  const payments = calculatePayTotals(rowsOf('schemePayments', 'privatePayments'));
  const remittances = calculateEraTotals({}, 'era', rowsOf('remittances'));
  return {
    counts: {
      report_bill_totals_total: bills.length,
      report_pay_totals_total: payments.tmp_total_items + remittances.era_total_items,
    },
    amounts: {
      report_bill_totals_amount: billed,
      report_bill_totals_medical_aid_liable: scheme,
      report_bill_totals_patient_liable: patient,
      report_pay_totals_amount: roundToCents(Number(payments.tmp_total_total) + remittances.era_total),
      report_pay_totals_medical_aid_pay: roundToCents(payments.tmp_total_scheme_total),
      report_pay_totals_patient_pay: roundToCents(payments.tmp_total_patient_total),
      report_pay_totals_era_pay: remittances.era_total,
    },
  };
}
