/*
 * Builds the page on which a bill is captured: the patient's facts, the diagnoses, the invoice
 * items and a bar of actions. The lists and the bill's meta data are empty hosts, found by ids
 * that start with the page's name in lower case. Handlers are addressed by the same name in its
 * original case, so one `Page` settles both the markup and the object that answers its buttons.
 */
import { actionBar, button, facts, goBackButton, joined, listHost, type Operation } from '../core/parts';
import { billDay } from './billDay';

interface Page {
  /**
   * Serves as the prefix of ids and of handlers, so renaming a page here also changes what its
   * scripts must look up and export.
   */
  name: 'BillNewMedical' | 'BillNewAccount';
  /** What is shown of the patient besides name and identity. */
  cover?: [label: string, value: string][];
  /**
   * Only the caption. The operation behind the button is built from `name`.
   */
  submit: string;
  /** The operation that offers the patient's earlier bills. */
  repeat: Operation;
  /** Further buttons, after the one that submits. */
  more?: string;
}

/** The two pages of the wizard differ in their ids and their controls. */
export function wizardPage({ name, cover = [], submit, repeat, more = '' }: Page) {
  // 'BillNewMedical' gives the wrapper `billnewmedical-wrapper` and the placeholder
  // `%billnewmedical-content%`, so code that fills the page must use the lower-case form.
  const id = name.toLowerCase();
  // All the adding buttons call one handler per page, which learns from its argument which screen
  // to open, for example 'ProcedureNew'.
  const add = (label: string, screen: string) =>
    button(label, { kind: 'secondary', click: `${name}.handleDoAddCodesUi`, args: [screen] });
  // `cover` follows name and identity in the facts, and `more` comes right after the submitting
  // button; left out, they add nothing. The id of that button is the same on both pages, unlike
  // the ids built from `id`.
  return {
    wrapper: `<div id="${id}-wrapper" class="stack capture">%${id}-content%</div>`,
    content: `
      <section class="card stack">
        ${facts([
          ['%stringz_patient_patient%', '%tmp_title% %tmp_full_name_text%'],
          ['%stringz_billnew_identity%', '%tmp_id_or_dob%'],
          ...cover,
        ])}
        <div id="${id}-billmeta"></div>
      </section>
      <section class="card stack">
        <div class="toolbar">
          <h2>%stringz_bill_diagnoses%</h2>
          ${add('%stringz_diagnosisnew_adddiagnosis%', 'DiagnosisNew')}
        </div>
        ${listHost(`${id}-diagnosis`, '%stringz_diagnosis_none%')}
      </section>
      <section class="card stack">
        <div class="toolbar">
          <h2>%stringz_billinfo_items%</h2>
          <div class="controls">
            ${add('%stringz_procedurenew_addprocedure%', 'ProcedureNew')}
            ${add('%stringz_materialnew_addmaterial%', 'MaterialNew')}
            ${add('%stringz_medicinenew_addmedicine%', 'MedicineNew')}
          </div>
        </div>
        <div id="${id}-invoiceitem"></div>
      </section>
      ${actionBar(`<div class="controls">
        ${button(submit, { id: 'billnew_btn_submitclaim', click: joined(name, `handleDo${name}Ui`) })}
        ${more}
        ${button('%stringz_billrepeat_title%', { kind: 'secondary', tip: '%stringz_btn_repeat%', click: repeat })}
        ${goBackButton(`${name}.handleGoBack`)}
        ${billDay}
      </div>`)}`,
  };
}
