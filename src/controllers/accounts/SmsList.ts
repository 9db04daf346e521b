/*
 * Requests text messages and shows them in a table, whose rows report the picked message to the
 * caller. `loadList` takes the request and the drawing as two functions, and `setViewTable` can
 * also be called with rows already at hand.
 */
import type { Data } from '../../models';
import { Controller, Store, utils } from '../../utils';
import { views } from '../../views';
import { answerRow, drawTable } from '../core/choices';
import { loadList } from './tabLists';

type OnSelect = (error: null, sms: Data<'Sms'>, action: 'select') => void;

export class SmsList extends Controller {
  /** Shows the first page. */
  handleSetView({ el, smsList }: { el: HTMLElement; smsList: Data<'SmsList'> }, cb: OnSelect): void {
    // The spread comes second, so an offset given in `smsList` replaces the 0.
    const query = Store.SmsList({ sms_list_current_ctx: 0, ...smsList });
    loadList<Data<'Sms'>>(
      el,
      (deliver) => this.getSmsList(query, (error, answer) => deliver(error, answer?.sms_list_result ?? null)),
      (smsListResults) => this.setViewTable({ el, smsListResults }, cb),
    );
  }

  setViewTable({ el, smsListResults: rows }: { el: HTMLElement; smsListResults: Data<'Sms'>[] }, cb: OnSelect): void {
    const { listItemTable: item, listHeadingsTable: headings } = views.SmsList;
    // Builds display values only; the callback below gets the message itself, with its timestamp
    // unformatted.
    const displayOf = (sms: Data<'Sms'>, position: number) => ({
      tmp_sms_array_index: position,
      tmp_sms_timestamp: utils.datetime.setFriendly(sms.sms_timestamp, true),
      tmp_sms_phone_number: sms.sms_phone_number,
      tmp_sms_message: sms.sms_message,
    });
    drawTable(el, { rows, item, headings, displayOf }, (sms) => cb(null, sms, 'select'));
  }

  readonly handleDoSelectSmsList = answerRow;
}
