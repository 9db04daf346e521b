import { config } from '../../config';
import type { DependantRow } from '../../models/membership/records';
import { type Action, awaited, bound, Controller, controller, fill, reportProblem, shownIf } from '../../utils';
import { sortOutRounding } from '../../utils/money';
import { views } from '../../views';
import { colourOfResult } from '../claims/claimDisplay';
import { discardedDraft } from './billEndings';
import { type BillData, BillInProgress, type Header } from './billInProgress';
import { initBillMeta } from './header';
import { isClaim, withCoverOfToday } from './payer';
import { convertBillNewToBill, hasClaim, type StoredBill } from './storedBill';

/** Holds the bill in progress, and has the dialogs that every screen which captures one shares. */
export class BillNew extends Controller {
  /** `billNew` is the server's answer that the open result dialog is about. */
  cache: { inProgress: BillInProgress; billNew?: BillData } = { inProgress: new BillInProgress({}) };

  /** Opens the wizard's page for the bill's type, with a fresh header, in which `visit` says what is known already. */
  handleSetViewBillNew(bill: BillData, visit?: Header): void {
    this.handleOpenWizard({ ...bill, bill_new_bill_meta: { ...initBillMeta(), ...visit } });
  }

  /** Opens the wizard's page for the bill's type, with the header that it has. */
  handleOpenWizard(billNew: BillData): void {
    controller('App').init(isClaim(billNew) ? 'BillNewMedical' : 'BillNewAccount', { billNew });
  }

  /** For a bill that was stored: its patient's cover may have changed since. */
  handleOpenStored(bill: BillData, onFailure?: () => void): void {
    const open = (people: DependantRow[] | null) => this.handleOpenWizard(withCoverOfToday(bill, people ?? []));
    const { account_uuid } = bill.bill_new_account ?? {};
    controller('MedicalSchemeDependentList').getPeople(account_uuid, awaited(open, onFailure));
  }

  setViewSaveQuestion({ save, discard }: { save: Action; discard: Action }): void {
    const markup = fill(views.BillNew.contentBack, {
      function_save: save,
      function_disgard: discard,
      'show-draft-warning': shownIf(discardedDraft(this.cache.inProgress).uuid),
    });
    controller('Lightbox').setViewFullscreen(markup);
  }

  handleSetViewResult(answer: BillData): void {
    const { contentResultMedical, contentResultAccount } = views.BillNew;
    const result = answer.response_status || answer.bill_new_response_header?.Claim_result;
    const markup = bound(isClaim(answer) ? contentResultMedical : contentResultAccount, {
      tmp_currency_symbol: config.APP_CURRENCY,
      tmp_claim_number: answer.bill_new_bill_edit?.bill_edit_bill_id || answer.bill_new_id,
      tmp_claim_result: result,
      tmp_claim_result_color: colourOfResult(result),
      bill_scheme_liable: sortOutRounding(answer.bill_new_bill?.bill_scheme_liable),
      bill_patient_liable: sortOutRounding(answer.bill_new_bill?.bill_patient_liable),
    });
    this.setViewOutcome(markup, answer);
  }

  handleSetViewResultPending(answer: BillData): void {
    this.setViewOutcome(views.BillNew.contentResultPending, answer);
  }

  handleDoOpenClaim(): void {
    controller('Lightbox').removeViewFullscreen();
    const { billNew = {} } = this.cache;
    const bill_edit = { bill_id: billNew.bill_new_bill_edit?.bill_edit_bill_id };
    const bill = { ...convertBillNewToBill(billNew), bill_edit };
    const open = (one: StoredBill) => controller('App').init(hasClaim(one) ? 'Claim' : 'Bill', { bill: one });
    if (hasClaim(bill) || bill.bill_bill?.bill_uuid) return open(bill);
    // Its answer has only given its number, but the account's list has all of it.
    const take = (stored: StoredBill | null) => (stored ? open(stored) : reportProblem('%stringz_bill_unreadable%'));
    controller('Bill').getBillOf(billNew.bill_new_account?.account_uuid, billNew.bill_new_id, awaited(take));
  }

  handleDoOpenAccount(): void {
    controller('Lightbox').removeViewFullscreen();
    const { bill_new_account: account, bill_new_account_dependent: patient } = this.cache.billNew ?? {};
    if (account) controller('Account').handleOpenAccount({ account, personId: patient?.person_id });
    else controller('App').init();
  }

  /** Without a cross: the bill beneath is stored, and the dialog's buttons lead on from it. */
  private setViewOutcome(markup: string, answer: BillData): void {
    this.cache.billNew = answer;
    controller('Lightbox').setViewFullscreen(markup, null, true);
  }
}
