/*
 * Shows one stored journal: its header through JournalMeta, its lines through JournalItemList, and
 * its controls. The journal is kept in `cache`, from which the delete button takes the uuid. A
 * picked line opens a bill.
 */
import type { Data } from '../../models';
import type { JournalRow } from '../../models/payments/stored';
import { find } from '../../toolkit';
import { Controller, controller, draw, fill, newController, workingCopy } from '../../utils';
import { views } from '../../views';
import { main } from '../shell/main';
import { describeJournal } from './journalRows';

/** A stored journal's header and lines. */
export class JournalInfo extends Controller {
  cache: { journal: JournalRow } = { journal: {} };

  handleSetView({ el, journalInfo }: { el: HTMLElement; journalInfo: Data<'JournalInfo'> }): void {
    const { journal_info_journal: journal = {} } = journalInfo;
    this.cache = { journal };
    const { wrapper, content, contentRef, contentControlsUpdate } = views.JournalInfo;
    // Filled from the inside out: the reference goes into the content, and the result into the
    // wrapper. The elements looked up below exist only after this has been drawn.
    const markup = fill(wrapper, { 'journalinfo-content': fill(content, { 'journalinfo-ref': contentRef }) });
    draw(el, markup, describeJournal(journal));
    workingCopy('JournalInfo').write(journalInfo);

    // The bill and the account stand beside the journal's meta, not in it, so they are added here
    // for JournalMeta to show.
    const journalMeta = {
      ...journal.journal_meta,
      journal_meta_bill_uuid: journal.journal_bill?.bill_id,
      journal_meta_account_uuid: journal.journal_account?.account_uuid,
    };
    controller('JournalMeta').handleSetView({ el: find(el, '#journalinfo-meta'), journalMeta });
    controller('JournalItemList').handleSetViewTable(
      { el: find(el, '#journalinfo-list'), journalUuid: journal.journal_journal?.journal_uuid },
      (_error, line) => {
        // The line's own bill comes first, and the journal's bill stands in when the line names
        // none. With neither, a pick does nothing.
        const billUuid = line?.bill_item_bill_uuid || journal.journal_bill?.bill_uuid;
        if (billUuid) controller('Bill').handleDoOpenBill(billUuid);
      },
    );
    draw(find(el, '#journalinfo-controls'), contentControlsUpdate);
  }

  handleDoJournalDeleteUi(): void {
    newController('JournalDelete').handleSetViewQov({ uuid: this.cache.journal.journal_journal?.journal_uuid });
  }

  handleGoBack(): void {
    // Only someone who came from the payments screen returns to its JournalSearch tab. From
    // elsewhere, the earlier screen is opened.
    if (main.navigation.cache.previousController !== 'Payment') controller('App').initEarlierScreen();
    else controller('App').init('Payment', { back: true, state: 'JournalSearch' });
  }
}
