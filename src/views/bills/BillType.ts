/*
 * Offers the choice between a medical claim and a private bill, once as a notice with two buttons
 * and once as a select. Both forms use the same words, 'medical' and 'account', for the types.
 */
import { button, message, option, plainSelect } from '../core/parts';

const choice = (label: string, name: string, tip: string, kind: 'primary' | 'secondary') =>
  button(label, { click: 'BillType.handleDoSelectBillType', args: [name], tip, kind });

/**
 * The select has a third option only if its placeholder is filled with one; contentWca holds such
 * an option, with the value 'wca'.
 */
export const BillType = {
  content: `
    <div id="billtype" class="notice">
      <h2>%stringz_billtype_description%</h2>
      <p>%tmp_patient%</p>
      <div class="controls">
        ${choice('%stringz_billtype_claimfrommedicalscheme%', 'medical', '%stringz_btn_save%', 'primary')}
        ${choice('%stringz_billtype_privatepatientbill%', 'account', '%stringz_btn_back%', 'secondary')}
      </div>
      ${message('billtype-validation')}
    </div>`,
  contentSelect: plainSelect(
    'bill_type_is_medical',
    `${option('medical', '%stringz_billtype_ediclaim%')}
    ${option('account', '%stringz_billtype_privateclaim%')}
    %billtype-wca%`,
    { 'data-change': 'BillType.handleDoUpdateBillType' },
  ),
  contentWca: option('wca', '%stringz_billtype_wcaclaim%'),
};
