/*
 * Covers the start and end of writing a script: finding the patient's account or adding a new one,
 * then the result after publishing, and a question before leaving.
 */
import { saveQuestion } from '../core/dialogs';
import { button, goBackButton } from '../core/parts';
import { scriptFacts } from './scriptFacts';

/**
 * The result offers printing and opening the account, but no way back. `contentBack` is the
 * question about leaving, known by the id prefix `scriptnew-back`.
 */
export const ScriptNew = {
  content: `
    <section id="scriptnew" class="card stack">
      <div id="scriptnew-accountsearch"></div>
      <div id="scriptnew-accountresult"></div>
      <div class="controls">
        ${button('%stringz_patientnew_title%', { kind: 'secondary', click: 'ScriptNew.handleDoAddPatientAccount' })}
        ${goBackButton('ScriptNew.handleGoBack')}
      </div>
    </section>`,
  contentResult: `
    <div id="scriptnew-result" class="stack outcome">
      <h2>%stringz_scriptnew_published%</h2>
      ${scriptFacts}
      <div class="controls">
        ${button('%stringz_script_printscript%', { tip: '%stringz_btn_print%', click: 'ScriptNew.handleDoPrintScript' })}
        ${button('%stringz_billnew_openaccount%', { kind: 'secondary', click: 'ScriptNew.handleDoOpenAccount' })}
      </div>
    </div>`,
  contentBack: saveQuestion('scriptnew-back', '%stringz_script_youwanttoleave%'),
};
