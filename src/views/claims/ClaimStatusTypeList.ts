/**
 * Holds the notice that no item matches the selection, marked as a status for screen readers.
 */
export const ClaimStatusTypeList = {
  contentError: `
    <p id="claimstatustypelist-error" class="empty" role="status">
      %stringz_claimstatustypelist_noitemsmatchselection%
    </p>`,
};
