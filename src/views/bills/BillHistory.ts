/**
 * Shows an optional note on narrowing above the bill list.
 */
export const BillHistory = {
  contentInput: `
    <div class="stack">
      <p class="note %tmp_show_narrowed%">%tmp_narrowed%</p>
      <div id="billhistory-billlist"></div>
    </div>`,
};
