/*
 * Builds the panel for entering tooth details on bill lines: the chart type switch, the containers
 * for the two charts, a switch for each surface, and the lines to which the details apply. The
 * wrapper holds the lines and buttons around a placeholder for the content, so the content can be
 * replaced without touching them.
 */
import { SURFACES } from '../../models/bills/lines';
import type { Action } from '../../utils/registry';
import { button, captionedSwitch, message, switchInput } from '../core/parts';
import { switchedLines } from './lineSwitches';

const chartSwitch = switchInput(
  'dental_meta_chart_type',
  ['%stringz_dentalmeta_permanent%', '%stringz_dentalmeta_primary%'],
  {
    'aria-label': '%stringz_dentalmeta_primary%',
    'data-change': 'DentalMetaNew.handleDoUpdateChartSwitch',
  },
);

/**
 * The surface name forms both the field name and the label placeholder, so a new entry in SURFACES
 * also needs a text of that name. One handler receives the changes of all surfaces.
 */
const surfaces = SURFACES.map((name) =>
  captionedSwitch(`dental_meta_${name}`, `%stringz_dentalmeta_${name}%`, 'DentalMetaNew.handleDoUpdateLocationSwitch'),
);

/**
 * Leaving out kind passes undefined on to button; only the revert button asks for secondary.
 */
const control = (label: string, tip: string, click: Action<'DentalMetaNew'>, kind?: 'secondary') =>
  button(label, { tip, kind, click });

/**
 * Two button groups exist from the start: apply is hidden, while save and revert are visible.
 * Likewise the permanent chart's container shows first and the primary one is hidden, so whoever
 * changes the switch has to swap the two.
 */
export const DentalMetaNew = {
  wrapper: `
    <div id="dentalmetanew-wrapper" class="stack wide">
      <div id="dentalmetanew-content" class="stack">%dentalmetanew-content%</div>
      ${switchedLines('dentalmetanew', 'DentalMetaNew.handleDoUpdateSelectAllUi')}
      <div class="controls">
        <div id="dentalmetanew-controls-apply" class="controls display-none">
          ${control('%stringz_dentalmetanew_applychanges%', '%stringz_btn_apply%', 'DentalMetaNew.handleDoApplyDentalMetaNewUi')}
        </div>
        <div id="dentalmetanew-controls-save" class="controls">
          ${control('%stringz_dentalmetanew_savechanges%', '%stringz_btn_apply%', 'DentalMetaNew.handleDoSaveDentalMetaNewUi')}
          ${control('%stringz_dentalmetanew_revertchanges%', '%stringz_btn_revert%', 'DentalMetaNew.handleDoRevertDentalMetaNewUi', 'secondary')}
        </div>
      </div>
    </div>`,
  content: `
    <div class="controls"><h2>%stringz_dental_description%</h2>${chartSwitch}</div>
    <div id="dentalmetanew-permanent"></div>
    <div id="dentalmetanew-primary" class="display-none"></div>
    <div class="dental-surfaces" role="group" aria-label="%stringz_dentalmetanew_toothlocation%">${surfaces.join('')}</div>
    ${message('dentalmetanew-validation')}`,
};
