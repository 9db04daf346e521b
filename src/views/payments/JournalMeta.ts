/*
 * Shows a journal's date, method, account and claim as disabled fields, for reading only.
 */
import { textField } from '../core/parts';

/**
 * The field name also gives the placeholder: journal_meta_dos is filled from
 * %tmp_journal_meta_dos%.
 */
const shown = (name: string, label: string) => textField(name, label, { value: `%tmp_${name}%`, disabled: true });

export const JournalMeta = {
  wrapper: '<div id="journalmeta-wrapper" class="fields">%journalmeta-content%</div>',
  content:
    shown('journal_meta_dos', '%stringz_journal_journaldate%') +
    shown('journal_meta_type', '%stringz_journal_journalmethod%') +
    shown('journal_meta_account_uuid', '%stringz_account_accountref%') +
    shown('journal_meta_bill_uuid', '%stringz_claims_claimref%'),
};
