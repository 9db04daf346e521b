/*
 * Provides a notification button with an icon and a total of bills, and a hidden host for bill
 * details.
 */
import { button } from '../core/parts';

export const AccountBill = {
  contentNotificationBlock: button('%tmp_svg_location% <strong>%tmp_total%</strong> %stringz_bill_bills%', {
    id: 'program-notification-block',
    kind: 'secondary',
    tip: '%stringz_btn_view%',
    click: 'AccountBill.handleDoSelectNotificationBlock',
  }),
  wrapperQov: '<div id="accountbill-wrapper"><div id="accountbill-content">%accountbill-content%</div></div>',
  contentQov: '<div id="accountbill" class="display-none"><div id="accountbill-info" class="display-none"></div></div>',
};
