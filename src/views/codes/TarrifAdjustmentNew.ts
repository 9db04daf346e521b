/*
 * Holds the templates for choosing a scheme and managing its adjustments. `content` joins the
 * search part and the manage part through placeholders, and the manage part shows the stored
 * adjustments above a form with the unsaved ones. Saving goes through that form, after which
 * `contentResult` can report success.
 */
import { outcome } from '../core/dialogs';
import { button, form, formFoot, goBackButton } from '../core/parts';

/**
 * Only the unsaved rows are inside this form, so submitting it does not include the list of
 * existing ones. The save button has no click of its own and relies on the form's operation; the
 * discard button goes back instead.
 */
const workingList = form(
  'TarrifAdjustmentNew.handleDoSaveTarrifAdjustmentUi',
  `<h3>%stringz_tarrifadjustmentnew_unsaved%</h3>
  <div id="tarrifadjustmentmanage-list"></div>
  ${formFoot(
    'tarrifadjustmentmanage-validation',
    button('%stringz_tarrifadjustmentnew_save%', { tip: '%stringz_btn_save%' }),
    button('%stringz_tarrifadjustmentnew_discard%', { kind: 'secondary', click: 'TarrifAdjustmentNew.handleGoBack' }),
  )}`,
  'tarrifadjustmentmanage-new',
);

/**
 * The search and manage parts leave through different handlers, handleDoGoBackUi and handleGoBack,
 * which must not be swapped.
 */
export const TarrifAdjustmentNew = {
  wrapper: '<section id="tarrifadjustmentnew-wrapper" class="card pane">%tarrifadjustmentnew-content%</section>',
  content: '%tarrifadjustmentnew-contentsearch%%tarrifadjustmentnew-contentmanage%',
  contentSearch: `
    <div id="tarrifadjustmentnew-contentsearch" class="stack">
      <h2>%stringz_tarrifAdjustmentnew_addtarrifAdjustment%</h2>
      <div id="tarrifadjustmentnew-scheme"></div>
      <div class="controls">${goBackButton('TarrifAdjustmentNew.handleDoGoBackUi')}</div>
    </div>`,
  contentManage: `
    <div id="tarrifadjustmentnew-contentmanage" class="stack">
      <div class="toolbar">
        <h2>%stringz_tarrifadjustmentnew_heading%</h2>
        ${button('%stringz_tarrifAdjustmentnew_addtarrifAdjustment%', {
          id: 'tarrifadjustmentmanage-add',
          tip: '%stringz_btn_add%',
          click: 'TarrifAdjustmentNew.handleDoAddTarrifAdjustmentUi',
        })}
      </div>
      <div id="tarrifadjustmentmanage-listexisting" class="pane-list"></div>
      <p class="empty display-none">%stringz_tarrifadjustmentnew_none%</p>
      ${workingList}
    </div>`,
  contentResult: outcome('%stringz_app_settingsupdated%', '%stringz_tarrifadjustmentnew_saved%'),
};
