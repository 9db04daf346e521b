import { button, goBackButton } from '../core/parts';

export const Report = {
  wrapper: '<div id="report-wrapper"><div id="report-content">%report-content%</div></div>',
  content: `
    <div id="report" class="display-none">
      <div id="report-search" class="report-form-step display-none"></div>
      <div id="report-output" class="report-form-step display-none"></div>
    </div>`,
  /** The dialog of a bill's or a claim's statement. Only what is in `report-wrapper` is printed and e-mailed. */
  wrapperControls: `
    <div class="paper-dialog stack">
      <div class="controls">
        ${button('%stringz_reportaccountstatement_emailstatement%', {
          tip: '%stringz_btn_email%',
          click: '%controller%.handleDoEmailStatementUi',
        })}
        ${goBackButton('%controller%.handleDoGoBackUi')}
      </div>
      <h2 class="screen-reader-only">%stringz_claimstatement_emailsubject%</h2>
      <div id="report-wrapper"></div>
    </div>`,
};
