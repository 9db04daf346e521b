/*
 * Shows a notice with the support phone number and email address, and a log-out button. The
 * controls carry display-none, so the button stays out of sight until that class is removed. Its
 * click names LogOut.handleDoLogOut, as the log-out view does.
 */
import { button } from '../core/parts';

export const InsufficientPrivileges = {
  content: `
    <div id="insufficientprivileges" class="card card-roomy">
      <div class="notice">
        <p>%stringz_insufficientprivileges_spiel%</p>
        <div class="heading">%stringz_app_supportphone%<br><span class="lower-case">%stringz_app_supportemail%</span></div>
        <div id="insufficientprivileges-logout" class="controls display-none">
          ${button('%stringz_logout_title%', { kind: 'secondary', tip: '%stringz_btn_logout%', click: 'LogOut.handleDoLogOut' })}
        </div>
      </div>
    </div>`,
};
