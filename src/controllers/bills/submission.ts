/** What a bill must be before it leaves, and the form in which it does. */
import type { Data } from '../../models';
import { withoutTmps } from '../../models/revive';
import { Store, utils } from '../../utils';
import { roundToCents } from '../../utils/money';
import type { BillData } from './billInProgress';
import { doctorOf, isChronic, seeksDoctor } from './header';
import { withoutTypedPrices } from './lineEdits';
import { billTotals, type Line, linesOf, pricedLines, totalsOf } from './lines';
import { patientOf } from './payer';

export interface BillChecks {
  /** Amounts of nothing may pass. */
  skipZero?: boolean;
  /** The screen offers locations or doctors, or is to do so once it has read them, and none is chosen. */
  lacksLocation?: boolean;
  lacksDoctor?: boolean;
}

const DIAGNOSIS_REQUIRED = '%stringz_validation_icd10required%';
const PATIENT_REQUIRED = '%stringz_validation_inputrequired%';
const LOCATION_REQUIRED = '%stringz_validation_locationrequired%';
const DOCTOR_REQUIRED = '%stringz_validation_doctorrequired%';
const CLAIM_IN_FUTURE = '%stringz_validation_claiminfuture%';
const DATE_IN_FUTURE = '%stringz_validation_cannothavefuturedate%';
const DATE_UNREADABLE = '%stringz_validation_invalidinputdaterequired%';

/** The inputs that are marked for a problem. The first has the focus once the message is closed. */
const AT_FAULT = {
  [DIAGNOSIS_REQUIRED]: 'diagnosis_search',
  [CLAIM_IN_FUTURE]: 'bill_meta_dos',
  [DATE_IN_FUTURE]: 'bill_meta_dos',
  [DATE_UNREADABLE]: 'bill_meta_dos',
  [LOCATION_REQUIRED]: 'pos-select',
  [DOCTOR_REQUIRED]: 'practiceContact-select',
};

/** With the lines and totals that it is billed at: under script zero, materials and medicines at retail prices. */
export function billed(bill: BillData): BillData {
  const lines = pricedLines(bill.bill_new_script_zero ? { ...bill, ...withoutTypedPrices(bill) } : bill);
  return {
    ...bill,
    ...lines,
    bill_new_bill: { bill_uuid: bill.bill_new_bill?.bill_uuid, ...totalsOf(linesOf(lines)) },
  };
}

/** The key of the first thing that is wrong with the bill; nothing when it can be sent. */
export function problemWith(bill: BillData, given: BillChecks = {}) {
  const { skipZero, lacksLocation, lacksDoctor } = given;
  const { datetime } = utils;
  const header = bill.bill_new_bill_meta ?? {};
  const totals = linesOf(billed(bill)).map((line) => roundToCents(line.bill_item_total));
  const day = datetime.setFriendly(header.bill_meta_dos);
  const isFuture = day > datetime.today();
  const checks: [fails: boolean | undefined, key: string][] = [
    [!bill.bill_new_diagnosis?.length, DIAGNOSIS_REQUIRED],
    [totals.length === 0, '%stringz_validation_billitemsrequired%'],
    [!skipZero && totals.every((total) => total === 0), '%stringz_validation_claimiszero%'],
    [!skipZero && totals.includes(0), '%stringz_validation_claimitemiszero%'],
    [!skipZero && isFuture, CLAIM_IN_FUTURE],
    [lacksLocation, LOCATION_REQUIRED],
    [lacksDoctor || seeksDoctor(header), DOCTOR_REQUIRED],
    [isFuture, DATE_IN_FUTURE],
    // It is posted as typed, so it must be a day in the server's form.
    [!day || day !== header.bill_meta_dos, DATE_UNREADABLE],
  ];
  return checks.find(([fails]) => fails)?.[1];
}

/** Shows the problem dialog unless the bill can be sent. What is at fault is marked in `form`. */
export function passesBillChecks(bill: BillData, checks?: BillChecks, form: Element | null = null): boolean {
  const problem = problemWith(bill, checks);
  const marks = Object.entries(AT_FAULT).map(([key, id]) => ({ fails: () => problem === key, fields: [id], key: '' }));
  utils.validation.passesChecks(form, null, marks);
  if (problem) utils.validation.setUiFailedLightbox(problem);
  return !problem;
}

/** Before a bill leaves in any way, a draft too. */
export function passesPatientCheck(hasPatient: boolean): boolean {
  if (!hasPatient) utils.validation.setUiFailedLightbox(PATIENT_REQUIRED);
  return hasPatient;
}

/** Before it is printed: a copy's doctor may still have to be found. A draft of it can wait for that. */
export function passesDoctorCheck({ bill_new_bill_meta: header = {} }: BillData): boolean {
  const isKnown = !seeksDoctor(header);
  if (!isKnown) utils.validation.setUiFailedLightbox(DOCTOR_REQUIRED);
  return isKnown;
}

const postedLine = (line: Line): Line => Store.sterilize('BillItem', line);

/** The bill as it is posted: priced in full, with its totals and a request id of its own. */
export function prepared(bill: BillData): BillData {
  const { bill_new_procedure, bill_new_material, bill_new_medicine, bill_new_bill } = billed(bill);
  const { bill_uuid, bill_scheme_liable, bill_patient_liable } = bill_new_bill ?? {};
  return {
    ...bill,
    bill_new_bill: { bill_uuid, bill_scheme_liable, bill_patient_liable },
    bill_new_bill_meta: { ...withoutTmps(bill.bill_new_bill_meta), bill_meta_is_acute: !isChronic(bill) },
    bill_new_diagnosis: bill.bill_new_diagnosis?.map((diagnosis) => Store.sterilize('Diagnosis', diagnosis)),
    bill_new_procedure: bill_new_procedure?.map((line) =>
      postedLine(line.bill_item_display?.trim() ? line : { ...line, bill_item_display: undefined }),
    ),
    bill_new_material: bill_new_material?.map(postedLine),
    bill_new_medicine: bill_new_medicine?.map(postedLine),
    // A stored bill that is taken up again may still carry both.
    bill_new_duplicate: undefined,
    bill_new_test: undefined,
    bill_new_request_uuid: utils.uuid.generateTenDigUuid(),
  };
}

/** The request that keeps the bill for later. */
export function draftOf(bill: BillData): Data<'CacheNew'> {
  const blob = prepared(bill);
  const hidesAmounts = bill.bill_new_script_zero && bill.bill_new_medicine?.length;
  const proceduresAlone = { ...bill, bill_new_material: [], bill_new_medicine: [] };
  return {
    cache_new_type: 'bill',
    cache_new_blob: Store.sterilize('BillNew', {
      ...blob,
      bill_new_bill: { ...blob.bill_new_bill, bill_total: billTotals(blob).bill_total },
      bill_new_total_display: hidesAmounts ? billTotals(proceduresAlone).bill_total : undefined,
      bill_new_cache_uuid: undefined,
    }),
    cache_new_account_uuid: bill.bill_new_account?.account_uuid,
    cache_new_person_id: patientOf(bill)?.person_id,
    cache_new_location_id: bill.bill_new_bill_meta?.bill_meta_pos_id,
    cache_new_practice_contact_id: doctorOf(bill.bill_new_bill_meta)?.practice_id,
  };
}
