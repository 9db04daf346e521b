/*
 * Lays out the screen on which a prescription is written: the visit, the diagnoses, the medicines,
 * a bar with the publish button, and the history below. Most parts are empty slots that other
 * views fill by id.
 */
import { actionBar, button } from '../core/parts';

/**
 * The handler's name speaks of a claim, but the label is for publishing a script.
 */
const publish = button('%stringz_scriptnew_publishscript%', { click: 'ScriptInfo.handleDoSubmitClaimUi' });

/**
 * The age goes into the bare id `age`, without the prefix its neighbours have, so that id must
 * stay unique on the page.
 */
export const ScriptInfo = {
  wrapper: `
    <div id="scriptinfo" class="stack capture">
      <section class="card scriptinfo-visit" aria-label="%stringz_bill_visitdetails%">
        <div id="scriptinfo-patientedit" class="field-place"></div>
        <div id="scriptinfo-patientage" class="field">
          <span class="field-label">%stringz_app_age%</span><span id="age"></span>
        </div>
        <div id="scriptinfo-scriptmeta"></div>
      </section>
      <section class="card billinfo-diagnoses" aria-label="%stringz_bill_diagnoses%">
        <div id="scriptinfo-diagnosispallet"></div>
        <div id="scriptinfo-diagnosisoutput"></div>
      </section>
      <section class="card stack" aria-label="%stringz_script_medicines%">
        <div id="scriptinfo-lines" class="stack typed-lines">
          <div id="scriptinfo-scriptitempallet"></div>
          <div id="scriptinfo-invoiceitem"></div>
        </div>
      </section>
      ${actionBar(`<div class="controls">${publish}</div>`, 'scriptinfo-menu')}
      <div id="scriptinfo-scripthistory"></div>
    </div>`,
};
