/*
 * Builds the discard question and the result panels shown after a new bill is sent. The three
 * results share one frame with buttons to open the account and the bill. Medical and account
 * results list the amounts owed by scheme and patient; the pending one has a sentence instead.
 */
import { draftWarning, saveQuestion } from '../core/dialogs';
import { badge, button, facts } from '../core/parts';

const openAccount = button('%stringz_billnew_openaccount%', { click: 'BillNew.handleDoOpenAccount' });
const openBill = (label: string) => button(label, { kind: 'secondary', click: 'BillNew.handleDoOpenClaim' });

/**
 * The label of the second button falls back to opening a bill, and the medical result replaces it
 * with the wording for a claim. The operation behind it is the same.
 */
const result = (heading: string, content: string, openLabel = '%stringz_bill_openbill%') => `
  <div id="billnew-result" class="stack outcome">
    <h2>${heading}</h2>
    ${content}
    <div class="controls">${openAccount}${openBill(openLabel)}</div>
  </div>`;

/**
 * The doubled percent sign is two placeholders meeting: the first closes the currency symbol, the
 * second opens the amount. Removing one would break both.
 */
const amounts: [string, string][] = [
  ['%stringz_bill_totalschemeliable%', '%tmp_currency_symbol%%bill_scheme_liable%'],
  ['%stringz_bill_totalpatientliable%', '%tmp_currency_symbol%%bill_patient_liable%'],
];

export const BillNew = {
  contentBack: saveQuestion('billnew-back', '%stringz_bill_youwanttodiscardthisbill%', draftWarning),
  // Not "successful": the scheme may have rejected it.
  contentResultMedical: result(
    '%stringz_billnew_claimsubmitted%',
    facts([
      ['%stringz_bill_claimnumber%', '%tmp_claim_number%'],
      ['%stringz_billnew_claimresult%', badge('%tmp_claim_result%', '%tmp_claim_result_color%')],
      ...amounts,
    ]),
    '%stringz_billnew_openclaim%',
  ),
  contentResultAccount: result(
    '%stringz_billnew_billsuccessful%',
    facts([['%stringz_bill_billref%', '%tmp_claim_number%'], ...amounts]),
  ),
  contentResultPending: result('%stringz_billnew_claimresponsepending%', '<p>%stringz_billnew_billwillbeupdated%</p>'),
};
