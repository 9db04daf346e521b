import { button, goBackButton } from '../core/parts';

export const ScriptItem = {
  contentOptions: `
    <div id="scriptitem" class="notice">
      <h2>%script_item_code% %script_item_name%</h2>
      <p>%script_item_description%</p>
      <div class="controls">
        ${button('%stringz_app_deleteitem%', { kind: 'danger', tip: '%stringz_btn_delete%', click: 'ScriptItem.handleDoRemoveItemUi' })}
        ${goBackButton('ScriptItem.handleDoGoBackUi')}
      </div>
    </div>`,
};
