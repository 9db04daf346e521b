/*
 * Composes a prescription: patient, diagnoses under a heading, the script's items, then room to
 * sign. The two line hosts start empty and are found by their ids.
 */
import { block, linesBlock, patientBlock, sheet, signature } from './paper';

export const ReportScript = {
  wrapper: sheet('%stringz_script_prescription%', [
    ['%stringz_bill_dos%', '%tmp_script_meta_dos%'],
    ['%stringz_script_acutechronic%', '%tmp_script_meta_is_acute%'],
  ]),
  content: `
    ${patientBlock}
    ${block('%stringz_bill_diagnoses%', linesBlock('report-diagnosislist'))}
    ${linesBlock('report-scriptitemlist')}
    ${signature}`,
};
