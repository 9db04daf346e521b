/** Payments, journals and their lines in the shape of bills, for the reports that list them among the claims. */
import type { Id } from '../../models';
import type { StoredLine } from '../../models/bills/lines';
import type { JournalRow, PayRow } from '../../models/payments/stored';
import type { EraItem } from '../../models/reports/rows';
import { utils } from '../../utils';
import type { ListedBill } from '../bills/billRow';
import { materialCode } from '../codes/codeTexts';
import { usualMethod } from '../payments/paymentDetails';

/** For what is on a credit's line. Its code is complete, and as a material's it would be prefixed once more. */
const CREDITED = { bill_item_scheme_liable: 0, bill_item_patient_liable: 0, bill_item_type: undefined };

const codeOf = ({ bill_item_code: code, bill_item_type: type }: StoredLine) =>
  type === 'material' ? materialCode(code) : code;

const codeOnBill = (line: StoredLine) => [line.bill_item_bill_id, codeOf(line)].filter(Boolean).join(' : ');

/** Copies, each with what the payment put on it as its total, and with its bill's number in its code. */
export function cleanBillPayItemFromRawForReport(lines: readonly StoredLine[]): StoredLine[] {
  return lines.map((line) => ({
    ...line,
    ...CREDITED,
    bill_item_code: String(line.bill_item_code).includes(String(line.bill_item_bill_id))
      ? codeOf(line)
      : codeOnBill(line),
    bill_item_total: line.bill_item_pay_total,
    bill_item_pay_total: 0,
  }));
}

export function cleanBillJournalItemFromRawForReport(lines: readonly StoredLine[]): StoredLine[] {
  return lines.map((line) => ({
    ...line,
    ...CREDITED,
    bill_item_code: codeOnBill(line),
    bill_item_total: line.bill_item_journal_total,
    bill_item_journal_total: 0,
  }));
}

export function cleanBillEraItemFromRawForReport(lines: readonly EraItem[]): StoredLine[] {
  return lines.map((given) => {
    const line = utils.obj.changeTypeBasic<StoredLine>(given, {}, 'era', 'bill');
    return {
      ...line,
      ...CREDITED,
      bill_item_code: codeOnBill(line),
      bill_item_total: given.era_item_total,
      bill_item_era_total: 0,
    };
  });
}

export const isSchemePayment = (payment: PayRow): boolean => !!payment.pay_medical_scheme?.medical_scheme_admin_id;

export const methodOf = (payment: PayRow) => payment.pay_meta?.pay_meta_method || usualMethod(isSchemePayment(payment));

/** What every such row has. `head` is the payment, journal or remittance itself, whose fields begin with `prefix`. */
export function creditRow(
  head: object | undefined,
  prefix: string,
  reference: Id | undefined,
  name: string,
): ListedBill {
  return {
    bill_bill: {
      ...utils.obj.changeTypeBasic(head, {}, prefix, 'bill'),
      bill_id: reference,
      bill_uuid: String(reference),
    },
    bill_person: { person_first_name: name, person_last_name: '' },
    bill_type: { bill_type_id: 1 },
    tmp_bill_transaction_description: '%stringz_app_payment%',
  };
}

export function convertPaymentToRow(payment: PayRow): ListedBill {
  const { pay_id, pay_pay: head, pay_meta: meta, pay_item: lines } = payment;
  const payer = isSchemePayment(payment)
    ? '%stringz_app_medicalschemeremittance%'
    : '%stringz_app_privatepatientpayment%';
  return {
    ...creditRow(head, 'pay', meta?.pay_meta_pay_uuid || head?.pay_uuid, `${payer} ( ${methodOf(payment)} )`),
    bill_meta: { bill_meta_dos: meta?.pay_meta_dos },
    pay_id,
    bill_item: lines && cleanBillPayItemFromRawForReport(lines),
  };
}

export function convertJournalToRow(journal: JournalRow): ListedBill {
  const { journal_id, journal_journal: head, journal_meta: meta, journal_item: lines } = journal;
  const name = `%stringz_app_journal% ( ${meta?.journal_meta_type ?? ''} )`;
  return {
    ...creditRow(head, 'journal', meta?.journal_meta_journal_uuid || head?.journal_uuid, name),
    journal_id,
    bill_item: lines && cleanBillJournalItemFromRawForReport(lines),
  };
}

/** Of two that were captured in the same second, the later in the list comes first. */
export function sortNewestFirst(rows: readonly ListedBill[]): ListedBill[] {
  const stamped = rows.map((row) => ({ row, captured: row.bill_bill?.bill_timestamp }));
  return utils.sort.sortDatesData(stamped, 'captured', true).map(({ row }) => row);
}
