/*
 * Keeps the record in the cache while the user is asked, and sends it only when the question's
 * confirmation calls `handleDoAccountRemove`. The sending is inherited from StatusRequest, to
 * which the three fields give the text, the refusal and the request.
 */
import type { Callback, Rec } from '../../models';
import { utils } from '../../utils';
import { type StatusOptions, StatusRequest } from './statusRequests';

type Request = Rec<'AccountRemoveNew'>;

/** Removes an account, once the user has confirmed it. */
export class AccountRemoveNew extends StatusRequest<Request> {
  protected readonly refusalText = '%stringz_accountremovenew_cannotdelaccountactivebills%';
  protected readonly refusalIn = (answer: Request) => answer.account_remove_new_err;
  protected readonly post = this.setAccountRemoveNew;

  handleDoAccountRemoveUi(record: Request, cb: Callback<Request>, options?: StatusOptions): void {
    this.cache = { record, cb, options };
    utils.validation.setUiSureLightbox(
      '%stringz_accountremovenew_youwanttoremove%',
      'AccountRemoveNew.handleDoAccountRemove',
    );
  }

  handleDoAccountRemove(): void {
    this.send();
  }
}
