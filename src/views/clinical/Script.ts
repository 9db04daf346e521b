/*
 * Shows a finished prescription: its facts, slots for diagnoses and medicines, and buttons to
 * print, copy or go back. Copying the full script and copying only the header are separate
 * operations. The facts are the same markup that `ScriptNew` shows after publishing.
 */
import { button, goBackButton } from '../core/parts';
import { scriptFacts } from './scriptFacts';

export const Script = {
  contentOptions: `
    <div id="script" class="stack wide">
      <h2>%stringz_script_prescription%</h2>
      ${scriptFacts}
      <div id="script-diagnosislist"></div>
      <div id="script-scriptitemslist"></div>
      <div class="controls">
        ${button('%stringz_script_printscript%', { tip: '%stringz_btn_print%', click: 'Script.handleDoPrintScriptUi' })}
        ${button('%stringz_app_copyfullscript%', { kind: 'secondary', click: 'Script.handleDoCopyFullScriptUi' })}
        ${button('%stringz_script_copyheader%', { kind: 'secondary', click: 'Script.handleDoCopyHeaderUi' })}
        ${goBackButton('Script.handleDoGoBackUi')}
      </div>
    </div>`,
};
