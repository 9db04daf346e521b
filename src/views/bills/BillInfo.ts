/*
 * Lays out the screen for capturing a bill: visit details, diagnoses, item lines, an action bar
 * and the patient's earlier bills. Most sections are empty hosts for other views to fill.
 */
import { actionBar, button, field, message } from '../core/parts';
import { billDay } from './billDay';

/**
 * Sits outside the %billinfo-controls% slot, so it stays in the bar whichever controls are put
 * there.
 */
const addModifier = button('%stringz_billnew_addmodifier%', {
  id: 'billinfo-btn-modifier',
  kind: 'secondary',
  click: 'BillInfo.handleDoAddModifierUi',
});

/**
 * The submit button starts without a caption; its id is there so that the text can be set, which
 * must happen before the user can tell what it does. The bill type block starts hidden, and its
 * value has an id of its own inside it.
 */
export const BillInfo = {
  wrapper: `
    <div id="billinfo" class="stack capture">
      <section id="billinfo-headder" class="card stack" aria-label="%stringz_bill_visitdetails%">
        <div class="billinfo-patient">
          <div id="billinfo-patientedit" class="field-place"></div>
          <div id="billinfo-patientage" class="field">
            <span class="field-label">%stringz_app_age%</span><span id="age"></span>
          </div>
          <div id="billinfo-billtypetitle" class="display-none">
            ${field('%stringz_billtype_billtype%', '<span id="billinfo-billtype"></span>')}
          </div>
        </div>
        <div id="billinfo-billmeta"></div>
      </section>
      <section id="billinfo-diagnoses" class="card billinfo-diagnoses" aria-label="%stringz_bill_diagnoses%">
        <div id="billinfo-diagnosispallet"></div>
        <div id="billinfo-diagnosisoutput"></div>
      </section>
      <section class="card stack" aria-label="%stringz_billinfo_items%">
        <div id="billinfo-lines" class="stack typed-lines">
          <div id="billinfo-billitempallet"></div>
          <div id="billinfo-invoiceitem"></div>
        </div>
      </section>
      ${actionBar(`<div class="controls">%billinfo-controls%${addModifier}${billDay}${message('billitemnew-validation')}</div>`)}
      <section id="billinfo-footer" class="card stack" aria-label="%stringz_billhistory_title%">
        <h2>%stringz_billhistory_title%</h2>
        <div id="billinfo-billhistory"></div>
      </section>
    </div>`,
  contentControlsAdd: `
    <div id="billinfo-menu" class="controls">
      ${button('', { id: 'billinfo-btn-submit', click: 'BillInfo.handleDoSubmitClaimUi' })}
      ${button('%stringz_billnew_saveforlater%', { kind: 'secondary', click: 'BillInfo.handleSaveForLater' })}
    </div>`,
};
