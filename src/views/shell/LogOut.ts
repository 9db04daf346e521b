/*
 * Asks for confirmation before logging out: the button alone names LogOut.handleDoLogOut. The
 * question goes into the wrapper through %logout-content%.
 */
import { button, message } from '../core/parts';

export const LogOut = {
  wrapper: '<div id="logout-wrapper" class="card card-roomy">%logout-content%</div>',
  content: `
    <div id="logout" class="notice">
      <h2>%stringz_logout_areyousure%</h2>
      <div id="logout-controls" class="controls">
        ${button('%stringz_logout_title%', { tip: '%stringz_btn_logout%', click: 'LogOut.handleDoLogOut' })}
      </div>
      ${message('logout-validation')}
    </div>`,
};
