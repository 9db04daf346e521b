/**
 * A REST server may answer otherwise than the local one does, and the client must not notice. This turns an answer of
 * the local server into the least convenient one that says the same.
 */
import { type Data, declarations, type TypeName } from '../src/models';
import { type Declaration, type Field, texts } from '../src/models/fields';
import { fromCents, inCents } from '../src/models/money/rounding';
import { isStructure } from '../src/models/revive';

/** Members of an answer: `true` is a whole one. */
type Members = true | { [member: string]: Members };

/** What the answer to a post of the day is sure to hold. To its other posts it may be null. */
const PROMISED: Partial<Record<TypeName, Members>> = {
  Login: true,
  Session: true,
  PosNew: { pos_new_pos: true },
  PatientNew: { patient_new_account: { account_id: true }, patient_new_account_dependent: { person_id: true } },
  ScheduleNew: { schedule_new_schedule: { schedule_id: true } },
  ScheduleClaimNew: { schedule_claim_new_bill_new: true },
  ScriptNew: {
    script_new_script: { script_uuid: true },
    script_new_account: true,
    script_new_account_dependent: true,
  },
  BillNew: {
    bill_new_id: true,
    bill_new_request_uuid: true,
    bill_new_bill: { bill_total: true, bill_scheme_liable: true, bill_patient_liable: true },
    bill_new_claim: { claim_uuid: true },
    response_status: true,
  },
  PayNew: { pay_new_id: true, pay_new_pay: { pay_total: true } },
  JournalAdd: { journal_add_journal: { journal_add_id: true, journal_total: true } },
};

/** A bill's lines as they were captured, the newest first, or the oldest first. Any other page has any order. */
const ORDERED: TypeName[] = [
  'BillItemList',
  'ResponseItemsList',
  'ReportClaimsStatement',
  'NoteList',
  'SmsList',
  'PatientEmployerList',
  'PracticeMemo',
  'ChartBloodPressure',
  'ChartBloodGlucose',
  'ChartBmi',
  'ChartUrineLevel',
];

const MAY_HAVE_A_TIME = /(person_dob|record_meta_dos|bill_dos)$/;
const MAY_HAVE_BLANKS = /(first_name|last_name|scheme_(admin|plan)(_name)?)$/;
/** An account without any is told so by an empty list. Other empty lists may be left out. */
const CONTACTS = /(phone|email|address)/;

/** Members that an answer may lack, at any depth. */
const UNSURE: Partial<Record<TypeName, RegExp>> = {
  ElectronicHealthRecordList: /^diagnosis_(?!code$)/,
  PatientEmployerList: /^employer_claim_id$/,
  /** What `employer_practice` says too. */
  Employee: /^employer_practice_(?!script)/,
  ScheduleClaimNew: /^bill_new_type$/,
  ReportBillingStatistics: /_results$/,
};

const without = (answer: unknown, names: RegExp): unknown =>
  JSON.parse(JSON.stringify(answer, (name, member) => (names.test(name) ? undefined : member)));

const renewed = (value: object, change: (name: string, member: unknown) => unknown) =>
  Object.fromEntries(Object.entries(value).map(([name, member]) => [name, change(name, member)]));

function onlyPromised(value: unknown, promised: Members = {}): unknown {
  if (promised === true || !isStructure(value)) return value;
  if (Array.isArray(value)) return value.map((element) => onlyPromised(element, promised));
  return renewed(value, (name, member) => (promised[name] ? onlyPromised(member, promised[name]) : undefined));
}

type Summary = NonNullable<Data<'Bill'>['bill_claim']>;

/**
 * No bill need bring its claim's lines. The claim's summary may then keep remittances apart, and count what was written off
 * as due.
 */
function withoutLines(value: unknown): unknown {
  if (!isStructure(value)) return value;
  if (Array.isArray(value)) return value.map(withoutLines);
  const { tmp_response_items: lines, ...told } = renewed(value, (_, member) => withoutLines(member)) as Summary;
  if (!lines || !('due_by_scheme' in told)) return told;
  const sum = (name: 'bill_item_era_total' | 'bill_item_journal_total') =>
    lines.reduce((total, line) => total + (line.bill_item_active ? inCents(line[name]) : 0), 0);
  const remitted = sum('bill_item_era_total');
  return {
    ...told,
    bill_era_total: fromCents(remitted),
    bill_paid_total_scheme_liable: fromCents(inCents(told.bill_paid_total_scheme_liable) - remitted),
    due_by_patient: fromCents(inCents(told.due_by_patient) + sum('bill_item_journal_total')),
  };
}

/** A report may bring bills that no longer count. */
const withDeleted = (bills: Data<'Bill'>[] = []) =>
  bills.concat(
    bills.slice(0, 1).map((bill) => ({
      ...bill,
      bill_id: 999_999,
      bill_bill: { ...bill.bill_bill, bill_uuid: 'deleted' },
      bill_status: { bill_status_name: 'deleted' },
    })),
  );

/** An amount has its cents, as "0.00" has. A finer one stays as it is. */
const amountText = (text: string) => (/^-?\d+(\.\d)?$/.test(text) ? Number(text).toFixed(2) : text);

function plain(name: string, { kind }: Field, value: unknown): unknown {
  if ((value ?? '') === '') return null;
  const text = String(value);
  if (kind === 'amount') return amountText(text);
  if (kind !== 'text' && kind !== 'list') return text;
  if (MAY_HAVE_BLANKS.test(name)) return `${text.replaceAll(' ', '  ')} `;
  if (MAY_HAVE_A_TIME.test(name)) return text.replace(/^\d{4}-\d\d-\d\d$/, '$&T00:00:00');
  return /^[1-9]\d{0,14}$/.test(text) ? Number(text) : text;
}

/** What no declaration knows is left out, and a member of the server's own is added. */
function otherwise(declaration: Declaration, value: unknown): unknown {
  if (Array.isArray(value)) return value.map((element) => otherwise(declaration, element));
  if (!isStructure(value) || !Object.keys(declaration).length) return value;
  const told = renewed(value, (name, member) => {
    const field = declaration[name] as Field | undefined;
    if (!field || (Array.isArray(member) && !member.length && !CONTACTS.test(name))) return undefined;
    if (field === texts && Array.isArray(member)) return member.map((element) => plain(name, field, element));
    return isStructure(member) ? otherwise(field.members ?? {}, member) : plain(name, field, member);
  });
  const schemes = Object.keys(declaration).filter((name) => name.endsWith('medical_scheme'));
  return { ...Object.fromEntries(schemes.map((name) => [name, {}])), ...told, server_revision: 7 };
}

/** Turns the lists around that are the answer or stand directly in it. In a record, the order is the record's own. */
function reordered(answer: unknown): unknown {
  const turned = (value: unknown) => (Array.isArray(value) ? value.toReversed() : value);
  return isStructure(answer) && !Array.isArray(answer)
    ? renewed(answer, (_, member) => turned(member))
    : turned(answer);
}

export function contraryAnswer(method: string | undefined, type: string, served: unknown): unknown {
  const unsure = UNSURE[type as TypeName];
  const sure = unsure ? without(served, unsure) : served;
  // The rows of the claims list have their lines for sure.
  const answer = method === 'GET' && type !== 'ClaimsList' ? withoutLines(sure) : sure;
  if (type === 'ReportDaySummary') {
    const report = answer as Data<'ReportDaySummary'>;
    report.report_day_summary_bill = withDeleted(report.report_day_summary_bill);
  }
  const { returnType = type } = (declarations[type as TypeName] as Declaration).meta ?? {};
  const declaration = declarations[returnType as TypeName];
  if (method === 'GET') {
    const told = otherwise(declaration, answer);
    return ORDERED.includes(type as TypeName) ? told : reordered(told);
  }
  const promised = PROMISED[type as TypeName];
  return promised ? otherwise(declaration, onlyPromised(answer, promised)) : null;
}

let answers = 0;

/** Late and out of turn: of three answers in a row, the first comes last. */
export const delayMs = (): number => [250, 120, 0][answers++ % 3] ?? 0;
