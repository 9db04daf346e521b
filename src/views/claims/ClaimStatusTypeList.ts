export const ClaimStatusTypeList = {
  contentError: `
    <p id="claimstatustypelist-error" class="color-dark-red" role="status">
      %stringz_claimstatustypelist_noitemsmatchselection%
    </p>`,
};
