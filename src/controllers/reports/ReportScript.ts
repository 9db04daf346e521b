/*
 * Fetches a stored prescription and prints it. The handler checks the VIEW privilege, takes the
 * print region and sends the request; the answer then reaches `print` through `paperAnswer`. There
 * the paper is drawn first, because the diagnosis and medicine lists are looked up inside it, and
 * the printing comes last, when both lists are in place.
 */
import type { Data } from '../../models';
import type { PrintedScript } from '../../models/clinical/scripts';
import { find } from '../../toolkit';
import { Controller, controller, Store, utils } from '../../utils';
import { setPrintRegion } from '../../utils/Print';
import { views } from '../../views';
import { describeScript } from '../clinical/scriptDraft';
import { describePatient, drawPaper, paperAnswer } from './paper';

function fieldsOf(script: PrintedScript): object {
  const { script_account_dependent: person, script_medical_dependent: member, script_medical_scheme } = script;
  const header = script.script_meta ?? script.script_script_meta;
  // The member's own codes win over those on the scheme. `||` lets an empty string fall back too:
  // a member code of '' with '01' on the scheme gives '01'. Without a scheme there is nothing to
  // overlay, and the member's codes go unused.
  const scheme = script_medical_scheme && {
    ...script_medical_scheme,
    medical_scheme_membership_code:
      member?.medical_scheme_dependent_membership_code || script_medical_scheme.medical_scheme_membership_code,
    medical_scheme_dependent_code:
      member?.medical_scheme_dependent_code || script_medical_scheme.medical_scheme_dependent_code,
  };
  // Later spreads win, so the blank acute flag has to come after `describeScript`.
  return {
    ...describePatient({ person, scheme }),
    ...describeScript(person, header),
    // Without a header, `describeScript` says chronic, as the history does. The paper leaves it open.
    ...(!header && { tmp_script_meta_is_acute: '' }),
    // With its location, unlike on the other papers.
    tmp_account_uuid: script.script_account?.account_uuid,
  };
}

/** Prints one stored prescription. */
export class ReportScript extends Controller {
  handleSetViewPrint({ reportScript }: { reportScript: Data<'ReportScript'> }): void {
    if (!controller('UserPrivilege').allows('ReportScript', 'VIEW')) return;
    const el = setPrintRegion();
    const print = ({ report_script_script: script = {} }: Data<'ReportScript'>) => {
      const { script_diagnosis: diagnoses, script_medicine: items } = script;
      drawPaper(el, { ...views.ReportScript, fields: fieldsOf(script) });
      controller('DiagnosisList').setViewListDisabled(find(el, '#report-diagnosislist'), diagnoses, true);
      controller('ScriptItemList').setViewListDiabled(find(el, '#report-scriptitemlist'), items, diagnoses);
      utils.print.handleDoPrint(el);
    };
    // The medicine count serves as the test: zero medicines or a missing script makes the answer
    // count as not whole.
    const isWhole = (answer: Data<'ReportScript'>) => answer.report_script_script?.script_medicine?.length;
    this.getReportScript(Store.ReportScript(reportScript), paperAnswer(isWhole, print));
  }
}
