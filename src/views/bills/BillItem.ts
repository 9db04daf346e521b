/*
 * Builds three option dialogs for a bill item when the module loads. They all go through menu,
 * which frames the given buttons with the item's code, name and descriptions and puts a go-back
 * button last. The dialogs differ in their buttons alone: plain removal, delete and undelete, or
 * those two plus deleting an era.
 */
import { notice } from '../core/dialogs';
import { button, goBackButton } from '../core/parts';

/**
 * Buttons made here share one handler, which tells them apart by word, for example 'delete era'.
 * The kind falls back to danger, so undelete has to pass secondary itself.
 */
const action = (id: string, label: string, word: string, kind: 'danger' | 'secondary' = 'danger') =>
  button(label, { id, kind, click: 'BillItem.handleDoActionUi', args: [word] });

const menu = (...buttons: string[]) =>
  notice(
    '%tmp_bill_item_code% %tmp_bill_item_name%',
    '<p>%tmp_bill_item_description% %tmp_bill_item_type_description%</p>',
    [...buttons, goBackButton('BillItem.handleDoGoBackUi')],
    'billitem',
  );

const storedLineActions = [
  action('billitem-btn-delete', '%stringz_app_deleteclaimitem%', 'delete bill item'),
  action('billitem-btn-undelete', '%stringz_app_undeleteclaimitem%', 'undelete bill item', 'secondary'),
];

export const BillItem = {
  contentOptions: menu(
    button('%stringz_app_deleteitem%', {
      kind: 'danger',
      tip: '%stringz_btn_delete%',
      click: 'BillItem.handleDoRemoveItemUi',
    }),
  ),
  contentOptionsBill: menu(...storedLineActions),
  contentOptionsClaims: menu(
    ...storedLineActions,
    action('billitem-btn-delete-era', '%stringz_app_deleteera%', 'delete era'),
  ),
};
