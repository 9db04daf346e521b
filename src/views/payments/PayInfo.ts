/*
 * Frame of a stored payment's view and its delete control.
 */
import { button } from '../core/parts';

/**
 * The click goes to PayInfo; the confirmation dialog's goes to PayDelete.
 */
export const PayInfo = {
  wrapper: '<div id="payinfo-wrapper" class="stack">%payinfo-content%</div>',
  contentControlsUpdate: `
    <div id="payinfo-controls" class="controls below-lines">
      ${button('%stringz_pay_deletepayment%', {
        kind: 'danger',
        tip: '%stringz_btn_delete%',
        click: 'PayInfo.handleDoPayDeleteUi',
      })}
    </div>`,
};
