import { notice } from '../core/dialogs';
import { type Button, button, form, goBackButton, message, textField } from '../core/parts';

const control = (label: string, operation: string, options: Button = {}) =>
  button(label, { click: `BillTemplate.${operation}`, ...options });

const nameForm = (submit: string, operation: string) =>
  form(
    `BillTemplate.${operation}`,
    `<div class="filters template-name">
      ${textField('bill_template_name', '%stringz_billtemplate_templatename%', { maxlength: '100' })}
      <div class="controls">${submit}${goBackButton('BillTemplate.handleDoGoBackUi')}</div>
    </div>
    <p class="color-grey">%stringz_billtemplate_nomeasurements%</p>
    ${message('billtemplate-validation')}`,
    'billtemplate-form',
  );

const formAdd = nameForm(
  button('%stringz_billtemplate_savetemplate%', { id: 'billtemplate-save', tip: '%stringz_btn_save%' }),
  'handleDoSaveBillTemplateUi',
);

const listAndPreview = (name: string) => `
  <div class="side-by-side">
    <div id="${name}-list"></div>
    <div id="${name}-preview" class="stack display-none"></div>
  </div>
  <p class="empty display-none">%stringz_billtemplate_none%</p>`;

export const BillTemplate = {
  wrapper: `
    <div id="billtemplate-wrapper">
      <section id="billtemplate-content" class="card stack">%billtemplate-content%</section>
      <div id="billtemplate-billtemplatenew" class="stack display-none"></div>
    </div>`,
  content: `
    <div class="toolbar">
      <h2>%stringz_billtemplate_title%</h2>
      ${control('%stringz_billtemplate_addtemplate%', 'handleDoAddBillTemplateUi', { tip: '%stringz_btn_add%' })}
    </div>
    ${listAndPreview('billtemplate')}`,
  contentEdit: '<section class="card">%billtemplate-form%</section><div id="billtemplate-billnew"></div>',
  formAdd,
  formUpdate: nameForm(
    button('%stringz_billtemplate_updatetemplate%', { id: 'billtemplate-update', tip: '%stringz_btn_update%' }),
    'handleDoUpdateBillTemplateUi',
  ),

  contentPreview: `
    <div class="toolbar">
      <h3 id="billtemplate-title">%bill_template_name%</h3>
      <div class="controls">%billtemplate-controls%</div>
    </div>
    <div id="billtemplate-summary" class="stack"></div>`,
  contentSummary: '<div id="billtemplate-diagnosis"></div><div id="billtemplate-billitem"></div>',
  contentControlsFull:
    control('%stringz_billtemplate_edittemplate%', 'handleDoEditBillTemplateUi', { kind: 'secondary' }) +
    control('%stringz_billtemplate_deletetemplate%', 'handleDoRemoveBillTemplateUi', { kind: 'danger' }),
  contentControlsLoad: control('%stringz_billtemplate_loadtemplate%', 'handleDoLoadBillTemplateUi'),

  contentInput: `
    <div class="controls">
      ${control('%stringz_billtemplate_loadtemplate%', 'handleDoLoadUi', { kind: 'secondary', tip: '%stringz_btn_load%' })}
      ${control('%stringz_billtemplate_savetemplate%', 'handleDoAddUi', { kind: 'secondary', id: 'billtemplate-save' })}
    </div>`,
  contentAdd: `
    <div class="stack wide">
      <h2>%stringz_billtemplate_savetemplate%</h2>
      ${formAdd}
      <div id="billtemplate-summary" class="stack"></div>
    </div>`,
  contentLoad: `
    <div class="stack wide">
      <h2>%stringz_billtemplate_loadtemplate%</h2>
      <p class="color-grey">%stringz_billtemplate_replaces%</p>
      ${listAndPreview('billtemplateload')}
    </div>`,
  contentSuccess: notice('%stringz_billtemplate_templatesaved%', '', [
    button('%stringz_app_close%', { click: 'Lightbox.removeViewFullscreen' }),
  ]),
};
