/*
 * Builds the markup of the screen on which a script is completed: the patient's facts, a card for
 * diagnoses, a card for medicines and a bar to publish or go back. The names between percent signs
 * stay in the string as placeholders for later filling.
 */
import { actionBar, button, facts, goBackButton, listHost } from '../core/parts';

/**
 * One click handler serves both cards, because each button passes the name of the add screen it
 * wants, such as 'MedicineNew'. The list goes into the element called `id`, with `none` as its
 * text for an empty list.
 */
const codes = (heading: string, addLabel: string, screen: string, id: string, none: string) => `
  <section class="card stack">
    <div class="toolbar">
      <h2>${heading}</h2>
      ${button(addLabel, { kind: 'secondary', click: 'ScriptNewAccount.handleDoAddCodesUi', args: [screen] })}
    </div>
    ${listHost(id, none)}
  </section>`;

/**
 * The scheme and membership rows carry the same third value, so both follow one condition.
 */
export const ScriptNewAccount = {
  content: `
    <div id="scriptnewaccount" class="stack capture">
      <section class="card stack">
        ${facts([
          ['%stringz_patient_patient%', '%tmp_title% %tmp_full_name_text%'],
          ['%stringz_billnew_identity%', '%tmp_id_or_dob%'],
          ['%stringz_billnew_scheme%', '%tmp_scheme%', '%tmp_show_medical_scheme%'],
          ['%stringz_billnew_membership%', '%tmp_membership%', '%tmp_show_medical_scheme%'],
        ])}
        <div id="scriptnewaccount-scriptmeta"></div>
      </section>
      ${codes('%stringz_bill_diagnoses%', '%stringz_diagnosisnew_adddiagnosis%', 'DiagnosisNew', 'scriptnewaccount-diagnosis', '%stringz_diagnosis_none%')}
      ${codes('%stringz_script_medicines%', '%stringz_medicinenew_addmedicine%', 'MedicineNew', 'scriptnewaccount-invoiceitem', '%stringz_script_nomedicines%')}
      ${actionBar(`<div class="controls">
        ${button('%stringz_scriptnew_publishscript%', {
          id: 'scriptnewaccount-btn-publish',
          click: 'ScriptNewAccount.handleDoScriptNewAccountUi',
        })}
        ${goBackButton('ScriptNewAccount.handleGoBack')}
      </div>`)}
    </div>`,
};
