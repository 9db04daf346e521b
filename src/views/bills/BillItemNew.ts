import { form, iconButton, input, message } from '../core/parts';
import { Image } from '../shell/Image';

const box = input('billitem_search', {
  type: 'search',
  value: '',
  placeholder: '%stringz_search_codeordescription%',
  'aria-label': '%stringz_billitemnew_searchforitem%',
  'data-input': 'BillItemNew.handleDoLiveSearch',
});

export const BillItemNew = {
  contentInput: `
    <div class="stack">
      <div id="billitemnew-tab"></div>
      <div id="billitemnew-standard">
        ${form(
          'BillItemNew.handleDoSubmitSearchUi',
          `<div id="billitemnew-search">
            ${box}
            ${iconButton(Image.iconSearchPng, '%stringz_btn_search%', { click: 'BillItemNew.handleDoAddMoreUi' })}
          </div>
          <div id="billitemnew-result" class="display-none"></div>`,
          'billitemnew-livesearch',
        )}
      </div>
      <div id="billitemnew-custom" class="display-none"></div>
      ${message('billitemnew-validation')}
    </div>`,
};
