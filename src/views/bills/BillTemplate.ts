/*
 * Builds the screens for bill templates: the list with its preview, the editors for new and
 * existing templates, and the dialogs that save or load a template from a bill. The name form and
 * its button are made separately and joined by the form's id, because the bill lines stand between
 * them. Adding uses one form and one button in two places, the editor and the dialog, so both
 * submit to the same handler.
 */
import type { Action } from '../../utils/registry';
import { result } from '../core/dialogs';
import { actionBar, type Button, button, form, goBackButton, message, textField } from '../core/parts';

/**
 * Narrows click to operations of BillTemplate, so a misspelt handler name fails type checking.
 * Options are spread after it, so a click among them would win.
 */
const control = (label: string, click: Action<'BillTemplate'>, options: Button = {}) =>
  button(label, { click, ...options });

/**
 * Links the buttons made by foot to the form made by nameForm. If the two ids differed, the button
 * would submit nothing, as it stands outside the form element.
 */
const FORM = 'billtemplate-form';

/**
 * The submit operation is what separates adding from updating; the name field, the hint and the
 * validation message are the same in both.
 */
const nameForm = (submit: Action<'BillTemplate'>) =>
  form(
    submit,
    `<div class="narrow">
      ${textField('bill_template_name', '%stringz_billtemplate_templatename%', { maxlength: '100' })}
    </div>
    <p class="color-grey">%stringz_billtemplate_nomeasurements%</p>
    ${message('billtemplate-validation')}`,
    FORM,
  );

/** It stands below the codes, which are outside the form: Enter among them adds a line, and must not save. */
const foot = (label: string, id: string, tip: string) =>
  actionBar(`
    <div class="controls">
      ${button(label, { id, tip, form: FORM })}${goBackButton('BillTemplate.handleDoGoBackUi')}
    </div>`);

const formAdd = nameForm('BillTemplate.handleDoSaveBillTemplateUi');
/**
 * Defined once for contentNew and contentAdd, like formAdd, since the two have to be used as a
 * pair.
 */
const footAdd = foot('%stringz_billtemplate_savetemplate%', 'billtemplate-save', '%stringz_btn_save%');

/**
 * Puts the container for the bill lines between name and button, so the lines stay outside the
 * form element.
 */
const editor = (name: string, controls: string) =>
  `<section class="card">${name}</section><div id="billtemplate-billnew"></div>${controls}`;

/**
 * The name becomes the prefix of both ids: 'billtemplateload' gives billtemplateload-list and
 * billtemplateload-preview, which keeps the loading dialog apart from the main screen. The preview
 * and the empty message start hidden.
 */
const listAndPreview = (name: string) => `
  <div class="side-by-side">
    <div id="${name}-list"></div>
    <div id="${name}-preview" class="template-preview stack display-none"></div>
  </div>
  <p class="empty display-none">%stringz_billtemplate_none%</p>`;

/**
 * In contentPreview the controls are a placeholder, so one preview can carry different buttons:
 * contentControlsFull offers editing and deleting, contentControlsLoad just loading. The close
 * button of contentSuccess calls the Lightbox directly instead of an operation of BillTemplate.
 */
export const BillTemplate = {
  wrapper: `
    <div id="billtemplate-wrapper">
      <section id="billtemplate-content" class="card stack">%billtemplate-content%</section>
      <div id="billtemplate-billtemplatenew" class="stack display-none"></div>
    </div>`,
  content: `
    <div class="toolbar">
      <h2>%stringz_billtemplate_title%</h2>
      ${control('%stringz_billtemplate_addtemplate%', 'BillTemplate.handleDoAddBillTemplateUi', { tip: '%stringz_btn_add%' })}
    </div>
    ${listAndPreview('billtemplate')}`,
  contentNew: editor(formAdd, footAdd),
  contentEdit: editor(
    nameForm('BillTemplate.handleDoUpdateBillTemplateUi'),
    foot('%stringz_billtemplate_updatetemplate%', 'billtemplate-update', '%stringz_btn_update%'),
  ),

  contentPreview: `
    <div class="toolbar">
      <h3 id="billtemplate-title">%bill_template_name%</h3>
      <div class="controls">%billtemplate-controls%</div>
    </div>
    <div id="billtemplate-summary" class="stack scrolls"></div>`,
  contentSummary: '<div id="billtemplate-diagnosis"></div><div id="billtemplate-billitem"></div>',
  contentControlsFull:
    control('%stringz_billtemplate_edittemplate%', 'BillTemplate.handleDoEditBillTemplateUi', { kind: 'secondary' }) +
    control('%stringz_billtemplate_deletetemplate%', 'BillTemplate.handleDoRemoveBillTemplateUi', { kind: 'danger' }),
  contentControlsLoad: control('%stringz_billtemplate_loadtemplate%', 'BillTemplate.handleDoLoadBillTemplateUi'),

  contentInput: `
    <div class="controls">
      ${control('%stringz_billtemplate_loadtemplate%', 'BillTemplate.handleDoLoadUi', { kind: 'secondary', tip: '%stringz_btn_load%' })}
      ${control('%stringz_billtemplate_savetemplate%', 'BillTemplate.handleDoAddUi', { kind: 'secondary', id: 'billtemplate-save' })}
    </div>`,
  contentAdd: `
    <div class="stack wide">
      <h2>%stringz_billtemplate_savetemplate%</h2>
      ${formAdd}
      <div id="billtemplate-summary" class="stack"></div>
      ${footAdd}
    </div>`,
  contentLoad: `
    <div class="stack wide">
      <h2>%stringz_billtemplate_loadtemplate%</h2>
      <p class="color-grey">%stringz_billtemplate_replaces%</p>
      ${listAndPreview('billtemplateload')}
    </div>`,
  contentSuccess: result('%stringz_billtemplate_templatesaved%', '', [
    button('%stringz_app_close%', { click: 'Lightbox.removeViewFullscreen' }),
  ]),
};
