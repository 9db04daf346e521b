/*
 * Fills in what `Deletion` needs to delete a payment. It asks for the payment right to edit, not
 * for a delete right of its own, and `post` sends the uuid.
 */
import type { Callback } from '../../models';
import { Store } from '../../utils';
import { views } from '../../views';
import { Deletion } from './deletion';

export class PayDelete extends Deletion {
  protected readonly right = ['Payment', 'EDIT'] as const;
  protected readonly question = views.PayDelete.content;
  protected readonly success = views.PayDelete.contentResultSuccess;

  handleDoPayDeleteUi(): void {
    this.confirm();
  }

  protected post(uuid: string, cb: Callback<object>): void {
    this.setPayDelete(Store.PayDelete({ pay_delete_pay_uuid: uuid }), cb);
  }
}
