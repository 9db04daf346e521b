/*
 * Works in two steps: the first keeps the record and asks the user, the second sends it through
 * the inherited `send`. The question must name the handler of the second step exactly, since it is
 * found by that string.
 */
import type { Callback, Rec } from '../../models';
import { utils } from '../../utils';
import { type StatusOptions, StatusRequest } from './statusRequests';

type Request = Rec<'AccountStatusNew'>;

/** Inactivates or reactivates an account, once the user has confirmed it. */
export class AccountStatusNew extends StatusRequest<Request> {
  protected readonly refusalText = '%stringz_accountstatusnew_cannotdelaccountactivebills%';
  protected readonly refusalIn = (answer: Request) => answer.account_status_new_err;
  protected readonly post = this.setAccountStatusNew;

  handleDoAccountStatusUi(record: Request, cb: Callback<Request>, options?: StatusOptions): void {
    this.cache = { record, cb, options };
    // The status is part of the text's key: `reactive` gives
    // `%stringz_accountstatusnew_youwanttoreactive%`.
    const question = `%stringz_accountstatusnew_youwantto${record.account_status_new_status}%`;
    utils.validation.setUiSureLightbox(question, 'AccountStatusNew.handleDoAccountStatus');
  }

  handleDoAccountStatus(): void {
    this.send();
  }
}
