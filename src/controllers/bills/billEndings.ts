/** The three ends of a bill in progress, on whichever screen it is captured: submitted, saved for later, discarded. */
import { config } from '../../config';
import { find } from '../../toolkit';
import { controller, latest, Store, underOverlay, utils, written } from '../../utils';
import { discardDraft, type Resumed, retirement, storeDraft } from '../core/drafts';
import { partiesOf } from './billCopy';
import type { BillData, BillInProgress } from './billInProgress';
import { isClaim } from './payer';
import { withAnswer } from './storedBill';
import { draftOf, prepared } from './submission';

const DUPLICATE_CLAIM = 'duplicate claim';
const RESULT_DELAY_MS = 4000;

const resumedFrom = (bill: BillData): Resumed => ({
  uuid: bill.bill_new_cache_uuid,
  accountId: bill.bill_new_account?.account_id,
});

/** Whether the bill may be submitted or saved now. A user without the right is told so. */
export function mayStore({ stage }: BillInProgress): boolean {
  return controller('UserPrivilege').allows('Claim', 'ADD') && stage === 'open';
}

/** Posts a bill that has passed its checks. Unless it ends stored, it can be submitted again. */
export function postBill(inProgress: BillInProgress, { confirmedDuplicate = false } = {}): void {
  if (inProgress.stage !== 'open') return;
  const request: BillData = {
    ...prepared(inProgress.bill),
    bill_new_duplicate: confirmedDuplicate || undefined,
    bill_new_test: config.APP_TEST ? 'true' : undefined,
  };
  const retire = retirement({ uuid: request.bill_new_cache_uuid });

  const onAnswer = (answer: BillData | null) => {
    utils.url.openTestOutput(answer?.bill_new_test);
    if (!answer || answer.bill_new_request_uuid !== request.bill_new_request_uuid) return;
    // Not the request's own uuid: a correction's is that of the bill which it replaces.
    const known = { ...partiesOf(request), bill_new_bill_meta: request.bill_new_bill_meta };
    // The answer may echo the draft's uuid, by which the stored bill would show as "Incomplete".
    showOutcome({ ...withAnswer(known, answer), bill_new_cache_uuid: undefined });
  };
  const ends = written<BillData>({
    onAnswer,
    tells(error) {
      const isDuplicate = error.includes(DUPLICATE_CLAIM);
      if (isDuplicate) askAboutDuplicate();
      return isDuplicate;
    },
    always(error) {
      inProgress.moveTo(error ? 'open' : 'stored');
      if (!error) retire();
    },
  });
  inProgress.moveTo('sending');
  controller('BillNew').setBillNew(Store.BillNew(request), ends);
}

function askAboutDuplicate(): void {
  utils.validation.setUiSureLightbox(
    '%stringz_billnewmedical_thisisaduplicateclaimdoyouwanttosendit%',
    'BillNewMedical.handleSetDuplicate',
    'BillNewMedical.handleRemoveUiDuplicate',
  );
}

function showOutcome(answer: BillData): void {
  const dialogs = controller('BillNew');
  if (!isClaim(answer)) dialogs.handleSetViewResult(answer);
  else if (!answer.bill_new_claim?.claim_uuid) dialogs.handleSetViewResultPending(answer);
  else {
    // It ends the bill, which can no longer be worked on: only who has left the screen does not see it.
    const show = latest(find(document, '#app > *'), () => dialogs.handleSetViewResult(answer));
    setTimeout(underOverlay(show), RESULT_DELAY_MS);
  }
}

export function saveForLater(inProgress: BillInProgress, leave: () => void): void {
  storeDraft(inProgress, draftOf(inProgress.bill), { replaces: resumedFrom(inProgress.bill), leave });
}

/** The draft of a resumed bill, which goes with it for a user who may delete claims. */
export function discardedDraft({ bill, stage }: BillInProgress): Resumed {
  return stage === 'open' && controller('UserPrivilege').holds('ClaimDelete', 'DO') ? resumedFrom(bill) : {};
}

export function discardBill(inProgress: BillInProgress): void {
  discardDraft(discardedDraft(inProgress));
}
