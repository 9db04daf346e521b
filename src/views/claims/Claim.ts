/*
 * Lays out one opened claim or bill, with its lines above and a bar of buttons below. There are
 * two sets of buttons, one for claims and one for bills, each joined from the shared operations
 * and those of its kind. The chosen set goes into `claim-controls`, which starts empty, beside the
 * switch for the detailed view.
 */
import { captionedSwitch } from '../core/parts';
import { claimButtons } from './claimButtons';

const common = {
  pay: 'Claim.handleDoBillPayUi',
  journal: 'Claim.handleDoClaimJournalUi',
  repeat: 'Claim.handleDoClaimRepeatUi',
  statement: 'Claim.handleDoClaimStatementUi',
  sicknote: 'Claim.handleDoSickNoteUi',
  account: 'Claim.handleDoOpenAccountUi',
  archive: 'Claim.handleDoBillArchiveUi',
  unarchive: 'Claim.handleDoBillUnarchiveUi',
} as const;

/**
 * `delete` and `undelete` exist for bills too but lead to other handlers there, so they must not
 * move into `common`.
 */
const ofClaim = {
  reverse: 'Claim.handleDoClaimReverseUi',
  edit: 'Claim.handleDoClaimEditUi',
  movement: 'Claim.handleDoClaimFinancialMovementUi',
  delete: 'Claim.handleDoClaimDeleteUi',
  undelete: 'Claim.handleDoClaimUndeleteUi',
} as const;

/**
 * Resubmitting is offered for bills only, as reversing, editing and financial movements are for
 * claims only.
 */
const ofBill = {
  resubmit: 'Claim.handleDoClaimResubmitUi',
  delete: 'Claim.handleDoBillDeleteUi',
  undelete: 'Claim.handleDoBillUndeleteUi',
} as const;

export const Claim = {
  wrapper: '<div id="claim-wrapper">%claim-content%</div>',
  content: `
    <div id="claim" class="stack">
      <div id="claim-claims"></div>
      <div id="claim-bill"></div>
      <div class="toolbar below-lines">
        <div id="claim-controls" class="controls"></div>
        <div id="claim-toggle">${captionedSwitch('claim_detailed', '%stringz_claim_detailed%', 'Claim.handleDoDetailedView')}</div>
      </div>
    </div>`,
  contentControlsClaim: claimButtons('claims', { ...common, ...ofClaim }, 'Claims'),
  contentControlsBill: claimButtons('bill', { ...common, ...ofBill }, 'Bill'),
};
