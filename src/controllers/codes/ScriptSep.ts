/*
 * Draws the switch of one setting and puts it in the position `showsSep` gives for the record,
 * which may be undefined.
 */
import type { Data } from '../../models';
import { find, setSwitch } from '../../toolkit';
import { Controller, draw } from '../../utils';
import { views } from '../../views';
import { showsSep } from './scriptSettings';

export class ScriptSep extends Controller {
  setViewSettings({ el, scriptSep }: { el: HTMLElement; scriptSep?: Data<'ScriptSep'> }): void {
    draw(el, views.ScriptSep.contentSettings);
    setSwitch(find(el, '#script_sep_display'), showsSep(scriptSep));
  }
}
