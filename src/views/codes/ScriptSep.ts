/*
 * Builds the switch that decides whether totals show while scripting. Captions on both sides name
 * its two positions, and the aria label names the showing one.
 */
import { switchInput } from '../core/parts';

export const ScriptSep = {
  contentSettings: `
    <div class="captioned-switch">
      <span>%stringz_scriptsep_hidetotalswhilescripting%</span>
      ${switchInput('script_sep_display', ['H', 'S'], { 'aria-label': '%stringz_scriptsep_showtotalswhilescripting%' })}
      <span>%stringz_scriptsep_showtotalswhilescripting%</span>
    </div>`,
};
