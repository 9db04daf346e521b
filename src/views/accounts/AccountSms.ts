/*
 * Shows the form for a new message beside the history of sent ones.
 */
import { listHost, note } from '../core/parts';

/**
 * The warning in contentMissing is separate from the two cards, for an account without a cell
 * number to write to.
 */
export const AccountSms = {
  wrapper: '<div id="accountsms-wrapper"><div id="accountsms-content">%accountsms-content%</div></div>',
  content: `
    <div id="accountsms" class="side-by-side">
      <section class="card stack"><h2>%stringz_accountsms_smsdetails%</h2><div id="accountsms-smsnew"></div></section>
      <section class="card stack">
        <h2>%stringz_accountsms_smshistory%</h2>
        ${listHost('accountsms-smslist', '%stringz_accountsms_none%')}
      </section>
    </div>`,
  contentMissing: note('%stringz_accountsms_nocellfound%', 'warning'),
};
