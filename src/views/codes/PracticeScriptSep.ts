/*
 * Frames the practice's setting for showing totals on scripts, with a host for the switch and a
 * button that stores the choice. The button sits outside the host, so filling the host leaves it
 * in place.
 */
import { button } from '../core/parts';

export const PracticeScriptSep = {
  wrapper: `
    <div id="practicescriptsep-wrapper">
      <div id="practicescriptsep-content" class="stack">%practicescriptsep-content%</div>
    </div>`,
  content: `
    <div id="practicescriptsep-scriptsep"></div>
    <div id="practicescriptsep-controls" class="controls">
      ${button('%stringz_practicescriptsep_addpracticescriptsep%', {
        tip: '%stringz_btn_update%',
        click: 'PracticeScriptSep.handleDoAddPracticeScriptSepUi',
      })}
    </div>`,
};
