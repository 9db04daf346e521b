/** The lists of open lines on which a journal and a movement are written. */
import type { ControllerWith } from '../../utils/registry';
import { actionBar, button, form, message, note } from '../core/parts';

const GRID = `
  <div id="allocatenew-allocate"></div>
  <p id="allocatenew-none" class="empty display-none">%stringz_allocatenew_nothingopen%</p>`;

const saving = (label: string) =>
  actionBar(`
    <div id="allocatenew-controls" class="controls display-none">${button(label, { tip: '%stringz_btn_process%' })}</div>
    ${message('allocatenew-validation')}`);

export const allocationWithoutPayment = {
  // Tab comes to the button before the grid: it would fill every empty cell on its way there.
  contentPlain: form(
    'AllocateNew.handleDoSaveAllocatePlainInputUi',
    `<h2>%stringz_allocatenew_journalallocations%</h2>${saving('%stringz_journaladd_save%')}${GRID}`,
  ),
  contentPlainMovement: form(
    'AllocateNew.handleDoSaveAllocatePlainInputMovementUi',
    GRID + saving('%stringz_financialmovementadd_save%'),
  ),
};

/** How to go on when the end of the form's one request is not known, and when it was refused. */
export const failureNotes = (name: ControllerWith<'handleDoTryAgainUi'>) => `
  <p class="spent note note-warning display-none">%stringz_allocatenew_spent%</p>
  <div class="refused toolbar display-none">
    ${note('%stringz_allocatenew_refused%', 'warning')}
    ${button('%stringz_contact_retry%', { click: `${name}.handleDoTryAgainUi` })}
  </div>`;
