/**
 * Gives the frame of the financial movement page, whose outer block and single step both start
 * hidden.
 */
export const FinancialMovement = {
  wrapper: '<div id="financialmovement-wrapper">%financialmovement-content%</div>',
  content: `
    <div id="financialmovement" class="display-none">
      <div id="financialmovement-financialMovementadd" class="financialmovement-form-step display-none"></div>
    </div>`,
};
