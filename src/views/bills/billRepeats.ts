/*
 * Builds the two screens on which an earlier bill is picked. Both come from one template and
 * differ only in the id of the empty list host and in the handler behind the back button.
 */
import { goBackButton } from '../core/parts';

const choice = (listId: string, back: string) => ({
  content: `
    <div class="stack">
      <p class="color-grey">%stringz_billrepeat_choose%</p>
      <div id="${listId}" class="repeat-choice"></div>
      <div class="controls">${goBackButton(back)}</div>
    </div>`,
});

export const BillRepeat = choice('billrepeat-billlist', 'BillRepeat.handleGoBack');
export const ClaimsRepeat = choice('claimrepeat-claimslist', 'ClaimsRepeat.handleGoBack');
