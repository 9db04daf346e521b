/*
 * Draws the form for a new journal on a bill, lets the user spread it over the bill's open lines,
 * and posts it. The header comes from the journal's meta and its bill, and the lines come from a
 * query on the bill's uuid. Once the grid hands over its lines, they are merged with the request
 * into one record, which goes out through `sendOnce`. A redraw repeats handleSetView with those
 * lines as `refused`.
 */
import { config } from '../../config';
import type { Data } from '../../models';
import { withoutLocation } from '../../models/accounts/reference';
import { find } from '../../toolkit';
import { bound, draw, escapeText, newController, Store, wrapped } from '../../utils';
import { sortOutRounding } from '../../utils/money';
import { views } from '../../views';
import { setViewPerson } from '../accounts/openAccount';
import { numberOf } from '../bills/storedBill';
import type { Lines } from './allocation';
import { openLinesQuery } from './allocationWithoutPayment';
import { metaOf, withLines } from './journalRows';
import { SendsOnce } from './sendsOnce';

type Request = Data<'JournalAdd'>;

/** Spreads a new journal over a bill's open lines, and posts it. */
export class JournalAdd extends SendsOnce<Request> {
  handleSetView(
    { el, journalAdd, refused }: { el: HTMLElement; journalAdd: Request; refused?: Lines },
    onStored: (answer: Request) => void,
  ): void {
    // A meta that came with the request wins. Otherwise one is made from the journal's type.
    const meta = journalAdd.journal_add_meta ?? metaOf(journalAdd.journal_add_type);
    const { journal_add_bill: bill = {} } = journalAdd;
    const { bill_account, bill_bill, bill_claim, bill_person } = bill;
    // The header shows the reference without its location, while `setViewPerson` below gets the
    // full one.
    const reference = withoutLocation(bill_account?.account_uuid);
    // The claim's `bill_id` is shown when it is filled. An empty one, like a missing one, gives
    // way to the bill's own number.
    const header = {
      tmp_journal_meta_dos: meta.journal_meta_dos,
      tmp_journal_meta_type: meta.journal_meta_type,
      tmp_account_uuid: reference,
      tmp_bill_uuid: escapeText(bill_claim?.bill_id || numberOf(bill)),
    };
    draw(el, wrapped(views.JournalAdd), header);
    setViewPerson(bill_person, bill_account?.account_uuid);
    this.followToday(el, (day) => {
      meta.journal_meta_dos = day;
    });

    newController('AllocateNew').handleSetViewAllocateList(
      { el: find(el, '#journalinfo-journalitemlist'), billItemList: openLinesQuery(bill_bill?.bill_uuid), refused },
      (lines) => {
        // `meta` is put in here because it may have been made above, in which case `journalAdd`
        // lacks it. It also brings along the day that `followToday` has set.
        const record = Store.JournalAdd(withLines({ ...journalAdd, journal_add_meta: meta }, lines));
        this.sendOnce({
          el,
          onStored,
          post: (cb) => this.setJournalAdd(record, cb),
          drawAgain: () => this.handleSetView({ el, journalAdd, refused: lines }, onStored),
        });
      },
    );
  }

  handleSetViewResult({ journal_add_journal: journal }: Request, onBack: () => void): void {
    const shown = {
      tmp_currency_symbol: config.APP_CURRENCY,
      tmp_journal_total: sortOutRounding(journal?.journal_total),
    };
    this.setViewResult(bound(views.JournalAdd.contentResult, shown), onBack);
  }
}
