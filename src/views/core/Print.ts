import { button, goBackButton } from './parts';

export const Print = {
  contentBlocked: `
    <div class="notice">
      <h2>%stringz_print_failed%</h2>
      <p>%stringz_print_allowpopups%</p>
      <div class="controls">
        ${button('%stringz_app_print%', { tip: '%stringz_btn_print%', click: 'Print.handleDoPrintUi' })}
        ${goBackButton('Print.handleDoGoBackUi')}
      </div>
    </div>`,
};
