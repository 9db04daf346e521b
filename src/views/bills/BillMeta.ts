/*
 * Builds the form for a bill's details, such as date, doctors, place and authorisation, with the
 * dialogs that help to fill it. The fields of header report changes to one handler,
 * BillMeta.handleDoUpdateBillMeta. The header comes in two forms: one leaves empty containers for
 * treating doctor and location, the other puts read-only inputs there that open dialogs.
 */
import {
  type Attributes,
  button,
  dateField,
  field,
  form,
  formFoot,
  goBackButton,
  iconButton,
  type Operation,
  option,
  plainSelect,
  switchInput,
  textField,
} from '../core/parts';
import { Image } from '../shell/Image';

/**
 * Spread into the text and date fields, so a change in them reaches the shared update handler. The
 * select and the switch name that handler themselves.
 */
const stored: Attributes = { 'data-change': 'BillMeta.handleDoUpdateBillMeta', value: '' };

/** An input, and the button of the dialog that fills it. */
const chosen = (name: string, label: string, tip: string, click: Operation, readonly = true) => `
  <div class="bill-meta-chosen">
    ${textField(name, label, { ...stored, readonly, tabindex: readonly && '-1', 'data-click': readonly && click })}
    ${iconButton(Image.iconSearchPng, tip, { click })}
  </div>`;

/**
 * The first argument of an option is the value it stands for, so these three words are what the
 * update handler finds in the select.
 */
const place = plainSelect(
  'bill_meta_location',
  option('rooms', '%stringz_bill_isrooms%') +
    option('hosp', '%stringz_bill_ishosp%') +
    option('clinic', '%stringz_bill_isclinic%'),
  { 'data-change': 'BillMeta.handleDoUpdateBillMeta' },
);

const chronic = switchInput('bill_meta_is_acute', ['%stringz_bill_acute%', '%stringz_bill_chronic%'], {
  'aria-label': '%stringz_bill_acutechronic%, %stringz_bill_ischronic%',
  'data-change': 'BillMeta.handleDoUpdateBillMeta',
});

/**
 * The two fields that vary are passed in as one string and land between the date and the place of
 * service. The referring doctor is the one chosen field that can be typed into: it passes false,
 * which leaves its search button as the way to the dialog. With readonly true, a click on the
 * input opens the dialog too, and the input is taken out of the tab order.
 */
const header = (doctorAndLocation: string) => `
  <div id="%tmp_el_id%" class="fields bill-meta">
    ${dateField('bill_meta_dos', '%stringz_bill_dos%', stored)}
    ${doctorAndLocation}
    ${field('%stringz_bill_placeofservice%', place)}
    ${chosen('bill_meta_ref_doc', '%stringz_bill_refdoc%', '%stringz_meta_addrefdoc%', 'BillMeta.handleDoShowRefDoc', false)}
    ${textField('bill_meta_pre_auth', '%stringz_bill_preauth%', stored)}
    ${textField('bill_meta_lab_ref', '%stringz_bill_labref%', stored)}
    ${field('%stringz_bill_acutechronic%', chronic)}
  </div>`;

const dialog = (heading: string, content: string) => `<div class="stack"><h2>${heading}</h2>${content}</div>`;

/**
 * Location and referring doctor dialogs are empty containers, while the treating doctor has a
 * whole form with its own submit handler, validation message and go-back button.
 */
export const BillMeta = {
  contentMeta: header('<div id="bill_meta_att_doc_input"></div><div id="bill_meta_pos_input"></div>'),
  contentMetaDialogs: header(
    chosen('bill_meta_att_doc', '%stringz_bill_attdoc%', '%stringz_meta_addattdoc%', 'BillMeta.handleDoShowAttDoc') +
      chosen('bill_meta_pos', '%stringz_bill_pos%', '%stringz_meta_addpos%', 'BillMeta.handleDoShowPos'),
  ),
  contentAttDoc: dialog(
    '%stringz_meta_addattdoc%',
    form(
      'BillMeta.handleDoBillMetaAttDocUi',
      `<section id="billmeta-listed" class="field-place"></section>%billmeta-attdoc%
      ${formFoot('billmeta-validation', button('%stringz_meta_addattdoc%'), goBackButton('BillMeta.handleGoBack'))}`,
      'billmeta-attdoc',
    ),
  ),
  contentPos: dialog('%stringz_meta_addpos%', '<div id="billmeta-pos"></div>'),
  contentRefDoc: dialog('%stringz_meta_addrefdoc%', '<div id="billmeta-refdoc"></div>'),
};
