import type { ControllerWith } from '../../utils/registry';
import { Image } from '../shell/Image';
import { button, form, iconButton, input } from './parts';

/** In the row of a box that finds codes: the entered ones that are still being looked up, and those that gave no line. */
export const enteredCodes = (controller: ControllerWith<'handleDoDismissUi'>): string => `
  <p class="loading-line codes-awaited display-none" role="status">%stringz_loading_loading% <b></b></p>
  <div class="message toolbar codes-not-added display-none" role="alert">
    <p class="color-dark-red">%stringz_search_notadded% <b></b></p>
    ${button('%stringz_app_close%', { kind: 'quiet', click: `${controller}.handleDoDismissUi` })}
  </div>`;

/** The box in which lines are found: "BillItem" gives `billitem_search`, answered by `BillItemNew`. */
export function itemSearch(type: 'BillItem' | 'ScriptItem', label: string): string {
  const word = type.toLowerCase();
  const box = input(`${word}_search`, {
    type: 'search',
    value: '',
    placeholder: '%stringz_search_codeordescription%',
    'aria-label': label,
    'data-input': `${type}New.handleDoLiveSearch`,
  });
  return form(
    `${type}New.handleDoSubmitSearchUi`,
    `<div id="${word}new-search" class="item-search">
      ${box}
      ${iconButton(Image.iconSearchPng, '%stringz_btn_search%', { click: `${type}New.handleDoAddMoreUi` })}
      ${enteredCodes(`${type}New`)}
    </div>
    <div id="${word}new-result" class="item-hits display-none"></div>`,
    `${word}new-livesearch`,
  );
}
