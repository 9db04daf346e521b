/*
 * Shows a stored payment's reference, details and lines. The details are drawn by AllocateNew, the
 * lines by PayItemList. The payment is kept in `cache` for the delete button.
 */
import type { Data } from '../../models';
import { find } from '../../toolkit';
import { Controller, controller, draw, escapeText, fill, newController, workingCopy } from '../../utils';
import { views } from '../../views';
import { referenceOf } from './payRows';

/** A stored payment's details and lines. */
export class PayInfo extends Controller {
  cache: { pay?: Data<'Pay'> } = {};

  handleSetView({ el, payInfo }: { el: HTMLElement; payInfo: Data<'PayInfo'> }): void {
    const { pay_info_pay: pay = {} } = payInfo;
    this.cache = { pay };
    // Reference and controls are joined into one block, so both are in place before the parts
    // below are looked up.
    const markup = fill(views.PayInfo.wrapper, {
      'payinfo-content': views.Pay.contentRef + views.PayInfo.contentControlsUpdate,
    });
    draw(el, markup, { tmp_pay_uuid: escapeText(referenceOf(pay)) });
    workingCopy('PayInfo').write(payInfo);

    // AllocateNew's details view takes a payment in the shape of a new one, so the stored one is
    // converted first.
    const payNew = controller('PayNew').handleConvertPayToPayNew(pay);
    controller('AllocateNew').setViewDetails({ el: find(el, '#payinfo-reference'), payNew });
    controller('PayItemList').handleSetViewTable(
      { el: find(el, '#payinfo-payitemlist'), payUuid: pay.pay_pay?.pay_uuid },
      (_error, line) => {
        // A line that names no bill opens the payment's bill. If that is missing too, the pick is
        // ignored.
        const billUuid = line?.bill_item_bill_uuid || pay.pay_bill?.bill_uuid;
        if (billUuid) controller('Bill').handleDoOpenBill(billUuid);
      },
    );
    controller('App').setViewQovDescription('PayInfo');
  }

  handleDoPayDeleteUi(): void {
    newController('PayDelete').handleSetViewQov({ uuid: this.cache.pay?.pay_pay?.pay_uuid });
  }
}
