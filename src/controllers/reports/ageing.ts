/** Who owes how much since when: the rows and sums of the two age reports. Data in, data out. */

import { withoutLocation } from '../../models/accounts/reference';
import { groupsOf, sumOf } from '../../models/groups';
import { type AgedCents, type Debt, sumByAge } from '../../models/money/ageBuckets';
import { inCents } from '../../utils/money';
import { captalizeFirstLetter } from '../../utils/Stringz';
import { figuresOf, type Side } from '../bills/billFigures';
import { type StoredBill, stands } from '../bills/storedBill';

/** The bills on which each side owes something. A bill may be in both lists. */
export type Debtors = Record<Side, readonly StoredBill[]>;

export interface AgedRow {
  label: string;
  cents: AgedCents;
}

const debtOf = (bill: StoredBill, side: Side): Debt => ({
  captured: bill.bill_bill?.bill_timestamp,
  cents: stands(bill) ? inCents(figuresOf(bill)[side]) : 0,
});

export const owedByPatients = (bills: readonly StoredBill[]): StoredBill[] =>
  bills.filter((bill) => debtOf(bill, 'patient').cents > 0);

export const owedBySchemes = (bills: readonly StoredBill[]): StoredBill[] =>
  bills.filter((bill) => debtOf(bill, 'scheme').cents > 0 && bill.bill_medical_scheme);

/** The number of debts, so that a bill with two debtors counts twice, and their sums. */
export function debtTotals({ patient = [], scheme = [] }: Partial<Debtors>) {
  const sum = (bills: readonly StoredBill[], side: Side) => sumOf(bills, (bill) => debtOf(bill, side).cents);
  return {
    count: patient.length + scheme.length,
    cents: { patient: sum(patient, 'patient'), scheme: sum(scheme, 'scheme') },
  };
}

const WHOLE_NUMBER = /^(0|[1-9]\d*)$/;

/** Plain numbers come first, by value. The comma puts "Ann Smith - 123" before "Ann Smith". */
function compareKeys(a: string, b: string): number {
  const [isNumber, isOtherNumber] = [WHOLE_NUMBER.test(a), WHOLE_NUMBER.test(b)];
  if (isNumber && isOtherNumber) return Number(a) - Number(b);
  if (isNumber || isOtherNumber) return isNumber ? -1 : 1;
  return `${a},` < `${b},` ? -1 : 1;
}

const sortedGroupsOf = (bills: readonly StoredBill[], keyOf: (bill: StoredBill) => string) =>
  groupsOf(bills, keyOf).sort(([a], [b]) => compareKeys(a, b));

const nameOf = (first = '', last = '') => `${captalizeFirstLetter(first)} ${captalizeFirstLetter(last)}`;

function personOf({
  bill_medical_scheme_dependent_main: member,
  bill_person: patient,
  bill_medical_scheme,
}: StoredBill): string {
  if (!member) return nameOf(patient?.person_first_name, patient?.person_last_name);
  const {
    medical_scheme_dependent_person_first_name: first,
    medical_scheme_dependent_person_last_name: last,
    medical_scheme_dependent_membership_code: code,
  } = member;
  return `${nameOf(first, last)} - ${code || (bill_medical_scheme?.medical_scheme_membership_code ?? '')}`;
}

const GROUP_KEYS: Record<Side, (bill: StoredBill) => string> = {
  patient: (bill) => bill.bill_account?.account_uuid ?? '',
  scheme: (bill) => bill.bill_medical_scheme?.medical_scheme_admin ?? '',
};

/** A row for each account, or for each administrator, with its people; and the sums of them all. */
export function analyse(bills: readonly StoredBill[], side: Side, now = Date.now()) {
  const aged = (some: readonly StoredBill[]) =>
    sumByAge(
      some.map((bill) => debtOf(bill, side)),
      { now },
    );
  const groups = sortedGroupsOf(bills, GROUP_KEYS[side]).map(([key, own]) => ({
    label: side === 'patient' ? (withoutLocation(key) ?? key) : key,
    cents: aged(own),
    people: sortedGroupsOf(own, personOf).map(([label, theirs]): AgedRow => ({ label, cents: aged(theirs) })),
  }));
  return { groups, cents: aged(bills) };
}

/** One account's debt by age, and by debtor. Unlike the practice's reports, it takes a credit off its bucket. */
export function analyseAccount(bills: readonly StoredBill[]) {
  const owedBy = (...sides: Side[]) =>
    sumByAge(
      sides.flatMap((side) => bills.map((bill) => debtOf(bill, side))),
      { withCredits: true },
    );
  return { aged: owedBy('scheme', 'patient'), scheme: owedBy('scheme').total, patient: owedBy('patient').total };
}
