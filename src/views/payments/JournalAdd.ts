/*
 * Markup for a journal being written on open lines: its details above a slot for those lines, and
 * the closing message with the total once it is stored.
 */
import { outcome } from '../core/dialogs';
import { facts } from '../core/parts';
import { failureNotes } from './allocationWithoutPayment';

/**
 * The name given to failureNotes becomes the retry button's operation,
 * JournalAdd.handleDoTryAgainUi. The line list's slot is prefixed journalinfo, not journaladd.
 */
export const JournalAdd = {
  wrapper: '<div id="journaladd-wrapper" class="stack">%journaladd-content%</div>',
  content: `
    <section class="card stack">
      <h2>%stringz_allocatenew_journaldetails%</h2>
      ${facts([
        ['%stringz_journal_journaldate%', '%tmp_journal_meta_dos%'],
        ['%stringz_journal_journalmethod%', '%tmp_journal_meta_type%'],
        ['%stringz_account_accountref%', '%tmp_account_uuid%'],
        ['%stringz_claims_claimref%', '%tmp_bill_uuid%'],
      ])}
    </section>
    <section class="card stack">
      <div id="journalinfo-journalitemlist"></div>
      ${failureNotes('JournalAdd')}
    </section>`,
  contentResult: outcome(
    '%stringz_journaladd_stored%',
    '%stringz_pay_totaljournal% : %tmp_currency_symbol%%tmp_journal_total%',
    'JournalAdd.handleGoBack',
  ),
};
