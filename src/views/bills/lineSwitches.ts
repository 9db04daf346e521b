import { captionedSwitch, type Operation } from '../core/parts';

/** The procedures of a dialog, for `setViewListSelect`, under their heading and "Select All". */
export function switchedLines(name: string, onSelectAll: Operation): string {
  return `
    <div class="toolbar">
      <h3>%stringz_billitemnew_consultproc%</h3>
      <div id="${name}-selectall">${captionedSwitch('select_all', '%stringz_modifier_selectall%', onSelectAll)}</div>
    </div>
    <div id="${name}-procedure"></div>`;
}
