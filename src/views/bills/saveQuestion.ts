import { button, goBackButton } from '../core/parts';

/** Asked before unfinished work is left. */
export const saveQuestion = (id: string, heading: string) => `
  <div id="${id}" class="notice">
    <h2>${heading}</h2>
    <div class="controls">
      ${button('%stringz_billnew_saveforlater%', { click: '%function_save%', tip: '%stringz_btn_save%' })}
      ${button('%stringz_app_disgardandexit%', { click: '%function_disgard%', kind: 'danger', tip: '%stringz_btn_disgard%' })}
      ${goBackButton()}
    </div>
  </div>`;
