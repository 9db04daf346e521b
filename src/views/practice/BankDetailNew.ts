/*
 * The form for adding or editing bank details, and the notice that invites the user to add them
 * when none are shown.
 */
import { button, form, message } from '../core/parts';

/**
 * Has no click: it submits the form, which calls handleDoSaveBankDetailUi.
 */
const save = button('%stringz_bankdetailnew_savebankdetail%', { tip: '%stringz_btn_save%' });

const remove = button('%stringz_bankdetailnew_removebankdetail%', {
  kind: 'danger',
  tip: '%stringz_btn_delete%',
  click: 'BankDetailNew.handleDoRemoveBankDetailUi',
});

const add = button('%stringz_bankdetailnew_addbankdetail%', {
  tip: '%stringz_btn_add%',
  click: 'BankDetailNew.handleDoAddBankDetailUi',
});

/**
 * New and existing details share this form; only the buttons passed in differ, and removal is
 * offered just in contentEdit.
 */
const content = (buttons: string) =>
  form(
    'BankDetailNew.handleDoSaveBankDetailUi',
    `<div id="bankdetailnew-form" class="fields">%bankdetailnew-form%</div>
    <div id="bankdetailnew-controls" class="toolbar">${buttons}</div>
    ${message('bankdetailnew-validation')}`,
    'bankdetailnew',
  );

export const BankDetailNew = {
  wrapper: '<div id="bankdetailnew-wrapper"><div id="bankdetailnew-content">%bankdetailnew-content%</div></div>',
  content: content(save),
  contentEdit: content(save + remove),
  contentButtonAdd: `
    <div class="notice empty"><p>%stringz_bankdetailnew_whereto%</p><div class="controls">${add}</div></div>`,
};
