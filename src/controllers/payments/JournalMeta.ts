/*
 * Draws a journal's date, type, account and bill from the values it is given, and requests nothing
 * itself. The date is put in a friendly form, and the account reference is shown without its
 * location.
 */
import type { Data, Id } from '../../models';
import { withoutLocation } from '../../models/accounts/reference';
import { Controller, draw, utils, wrapped } from '../../utils';
import { views } from '../../views';

/**
 * The account and the bill are not part of the stored meta, so the caller adds them.
 */
type Shown = Data<'JournalMeta'> & { journal_meta_account_uuid?: string; journal_meta_bill_uuid?: Id };

/** A stored journal's header, to be read only. */
export class JournalMeta extends Controller {
  handleSetView({ el, journalMeta: meta }: { el: HTMLElement; journalMeta: Shown }): void {
    const shown = {
      tmp_journal_meta_dos: utils.datetime.setFriendly(meta.journal_meta_dos),
      tmp_journal_meta_type: meta.journal_meta_type,
      tmp_journal_meta_account_uuid: withoutLocation(meta.journal_meta_account_uuid),
      tmp_journal_meta_bill_uuid: meta.journal_meta_bill_uuid,
    };
    draw(el, wrapped(views.JournalMeta), shown);
  }
}
