/** The rules of a bill's header. Data in, data out. */

import { isTrue, utils } from '../../utils';
import type { BillData, Header } from './billInProgress';

const PLACES = ['rooms', 'hosp', 'clinic'] as const;

export function initBillMeta(): Header {
  return tidied({ bill_meta_is_acute: true, bill_meta_dos: utils.datetime.today() });
}

/** With every text present, and exactly one place. */
export function tidied(header: Header): Header {
  return {
    ...header,
    bill_meta_att_doc: header.bill_meta_att_doc || '',
    bill_meta_ref_doc: header.bill_meta_ref_doc || '',
    bill_meta_lab_ref: header.bill_meta_lab_ref || '',
    bill_meta_pre_auth: header.bill_meta_pre_auth || '',
    bill_meta_pos: header.bill_meta_pos || '',
    ...placeFlags(placeOf(header)),
  };
}

export function placeOf(header: Header): string {
  return PLACES.find((place) => header[`bill_meta_is_${place}`]) ?? 'rooms';
}

export function placeFlags(chosen: string): Header {
  return Object.fromEntries(PLACES.map((place) => [`bill_meta_is_${place}`, place === chosen || undefined]));
}

/** Several dates can be typed, but a bill is submitted with one. */
export const hasSeveralDates = (header?: Header): boolean => !!header?.bill_meta_dos?.includes(',');

/** One chronic medicine makes the whole bill chronic, whatever its header says. */
export function isChronic({ bill_new_bill_meta: header, bill_new_medicine: medicines = [] }: BillData): boolean {
  return !header?.bill_meta_is_acute || medicines.some((line) => line.bill_item_is_acute === false);
}

/** The attending doctor, unless that is a text which was typed in. */
export function doctorOf({ bill_meta_att_doc: doctor }: Header = {}) {
  return typeof doctor === 'object' ? doctor : undefined;
}

/** For a copy. By the location's name and the doctor's id, both are found among those that the practice has now. */
export function asCopied(header: Header): Header {
  const doctor = doctorOf(header);
  return {
    ...header,
    bill_meta_pos_id: undefined,
    ...(doctor && { bill_meta_att_doc: { ...doctor, tmp_is_sought: true } }),
  };
}

/** Whether the doctor is still to be found. Of some copies that were saved for later, no more than his id is known. */
export function seeksDoctor(header: Header): boolean {
  const { practice_id, practice_name, practice_number, tmp_is_sought } = doctorOf(header) ?? {};
  return !!tmp_is_sought || (!!practice_id && !practice_name && !practice_number);
}

/** The key of "Acute" or "Chronic", for a bill that is stored. */
export const courseOf = ({ bill_meta_is_acute }: Header): string =>
  isTrue(bill_meta_is_acute) ? '%stringz_bill_acute%' : '%stringz_bill_chronic%';
