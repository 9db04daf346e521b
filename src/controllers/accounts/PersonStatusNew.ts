import type { Callback, Rec } from '../../models';
import { type StatusOptions, StatusRequest } from './statusRequests';

type Request = Rec<'PersonStatusNew'>;

/** Inactivates or reactivates a person at once: choosing it in their menu was the confirmation. */
export class PersonStatusNew extends StatusRequest<Request> {
  protected readonly refusalText = '%stringz_personstatusnew_cannotdelpersonactivebills%';
  protected readonly refusalIn = (answer: Request) => answer.person_status_new_err;
  protected readonly post = this.setPersonStatusNew;

  handleDoPersonStatus(record?: Request, cb?: Callback<Request>, options?: StatusOptions): void {
    if (record && cb) this.cache = { record, cb, options };
    this.send();
  }
}
