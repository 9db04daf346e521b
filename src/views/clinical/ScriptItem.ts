/*
 * Shows one medicine of a script in a notice, with its code and name as heading and buttons to
 * delete it or go back.
 */
import { notice } from '../core/dialogs';
import { button, goBackButton } from '../core/parts';

export const ScriptItem = {
  contentOptions: notice(
    '%script_item_code% %script_item_name%',
    '<p>%script_item_description%</p>',
    [
      button('%stringz_app_deleteitem%', {
        kind: 'danger',
        tip: '%stringz_btn_delete%',
        click: 'ScriptItem.handleDoRemoveItemUi',
      }),
      goBackButton('ScriptItem.handleDoGoBackUi'),
    ],
    'scriptitem',
  ),
};
