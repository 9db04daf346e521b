/** What the papers of one bill or claim are made of. */
import type { ControllerWith } from '../../utils/registry';
import { button, facts, form, goBackButton } from '../core/parts';
import {
  blanks,
  block,
  foot,
  linesBlock,
  narrowedBy,
  patientBlock,
  sheet,
  signature,
  statementSwitches,
  sums,
} from './paper';

/**
 * Shared by both bodies, so a change here reaches invoices, quotations and statements alike. The
 * sick note has its own, shorter list.
 */
const claimDetails = block(
  '%stringz_paper_claimdetails%',
  facts([
    ['%stringz_paper_dateofservice%', '%tmp_report_dos%'],
    ['%stringz_report_received%', '%tmp_report_received%'],
    ['%stringz_paper_placeoftreatment%', '%tmp_report_inrooms%'],
    ['%stringz_bill_placeofservice%', '%tmp_report_pos%'],
    ['%stringz_bill_acutechronic%', '%tmp_report_isacute%'],
    ['%stringz_bill_preauth%', '%tmp_report_preauth%'],
    ['%stringz_bill_labref%', '%tmp_report_labref%'],
    ['%stringz_bill_refdoc%', '%tmp_report_refdoc%'],
  ]),
);

/**
 * Goes only into `contentIod`, between the claim details and the lines.
 */
const injuryDetails = block(
  '%stringz_iod_wcaemployerandinjurydetails%',
  facts([
    ['%stringz_employer_companyname%', '%tmp_employer_company_name%'],
    ['%stringz_employer_employeenumber%', '%tmp_employer_employee_number%'],
    ['%stringz_employerclaim_injurydate%', '%tmp_employer_claim_injury_date%'],
    ['%stringz_employerclaim_claimnumber%', '%tmp_employer_claim_number%'],
    ['%stringz_employer_companyregnumber%', '%tmp_employer_company_reg_number%'],
  ]),
  'paper-injury',
);

/**
 * The type annotation keeps this a pair; TypeScript would otherwise infer `string[]`, which does
 * not fit where a tuple is expected. The void note shares the number's value, so it needs no label
 * of its own.
 */
export const claimNumber: [string, string] = ['%stringz_bill_claimnumber%', '%tmp_claim_number% %tmp_bill_void_note%'];

/** The body in both its variants. */
const bodies = (lines: string) => ({
  content: patientBlock + claimDetails + lines + foot(),
  contentIod: patientBlock + claimDetails + injuryDetails + lines + foot(),
});

/** For a bill that is not stored yet, so that nothing has been paid on it. */
export const unstoredBill = {
  ...bodies(linesBlock('report-billitemlist', 'paper-lines-unpaid')),
  contentTotals: sums([
    ['%stringz_responseitems_medaidliable%', '%tmp_total_scheme_liable%'],
    ['%stringz_responseitems_patliable%', '%tmp_total_patient_liable%'],
    ['%stringz_report_total%', '%tmp_total_total%'],
  ]),
};

/**
 * All four keys are required, so a caller that forgets a sum fails to compile. The journal total
 * is not among them because `statement` uses one fixed placeholder for it.
 */
type Totals = Record<'total' | 'paid' | 'scheme' | 'patient', string>;

/** `prefix` begins the ids of its switches. `totals` are the placeholders of its sums. */
export function statement(
  controller: ControllerWith<'handleDoSetViewPrint' | 'handleDoGoBackUi'>,
  prefix: string,
  linesId: string,
  totals: Totals,
) {
  // Ids and the controls placeholder use the lower-case name, whereas handler names keep the
  // controller's own casing. The two must not be mixed, as ids and handler names are
  // case-sensitive.
  const name = controller.toLowerCase();
  // `contentOptions` is the frame, and its `%…-controls%` placeholder is the place for
  // `contentControls`. The print button has no click of its own: the form names
  // `handleDoSetViewPrint`, while the back button is given its handler directly. Unlike an
  // unstored bill, the lines here go without the class `paper-lines-unpaid`, and the totals
  // include what was paid. The amount owed by the patient must stay last, because `sums` makes the
  // last entry stand out.
  return {
    contentOptions: `
      <div class="stack">
        <h2>%stringz_claimstatement_emailsubject%</h2>
        <div id="${name}-controls">%${name}-controls%</div>
      </div>`,
    contentControls: form(
      `${controller}.handleDoSetViewPrint`,
      `${statementSwitches(prefix)}
      <div class="controls">
        ${button('%stringz_app_print%', { tip: '%stringz_btn_print%' })}${goBackButton(`${controller}.handleDoGoBackUi`)}
      </div>`,
    ),
    wrapper: sheet('%stringz_reportaccountstatement_title%', [claimNumber, narrowedBy]),
    ...bodies(linesBlock(linesId)),
    contentTotals: sums([
      ['%stringz_report_total%', totals.total],
      ['%stringz_paper_paid%', totals.paid],
      ['%stringz_report_journals%', '%tmp_total_journal_total%'],
      ['%stringz_report_owedbyscheme%', totals.scheme],
      ['%stringz_report_owedbypatient%', totals.patient],
    ]),
  };
}

/**
 * Leaves out `foot`, so the note shows neither banking details nor totals. The days of unfitness
 * and the remarks are blanks to be filled in by hand, in two calls so that the remarks get a row
 * to themselves.
 */
export const sickNote = {
  wrapper: sheet('%stringz_paper_sicknote%', [claimNumber]),
  content: `
    ${patientBlock}
    ${block(
      '%stringz_bill_visitdetails%',
      facts([
        ['%stringz_paper_dateofservice%', '%tmp_report_dos%'],
        ['%stringz_report_received%', '%tmp_report_received%'],
        ['%stringz_bill_isrooms%', '%tmp_report_inrooms%'],
        ['%stringz_bill_acutechronic%', '%tmp_report_isacute%'],
        ['%stringz_bill_preauth%', '%tmp_report_preauth%'],
      ]),
    )}
    ${block('%stringz_bill_diagnoses%', linesBlock('report-diagnosis'))}
    ${block(
      '%stringz_paper_unfitforwork%',
      blanks('%stringz_paper_firstday%', '%stringz_paper_lastday%', '%stringz_paper_numberofdays%') +
        blanks('%stringz_paper_remarks%'),
    )}
    ${signature}`,
};
