/*
 * Builds the search form for bill or script lines, with a text box, a search button and a hidden
 * place for results. Typing, submitting and pressing the button each call a different handler of
 * the matching controller.
 */
import { form, iconButton, input } from '../core/parts';
import { Image } from '../shell/Image';

/** The box in which lines are found: "BillItem" gives `billitem_search`, answered by `BillItemNew`. */
export function itemSearch(type: 'BillItem' | 'ScriptItem', label: string): string {
  // Ids use the lower case word, but handler names need the original capitals: 'ScriptItem' gives
  // scriptitem_search and ScriptItemNew.
  const word = type.toLowerCase();
  const box = input(`${word}_search`, {
    type: 'search',
    value: '',
    placeholder: '%stringz_search_codeordescription%',
    'aria-label': label,
    'data-input': `${type}New.handleDoLiveSearch`,
  });
  // The results stand outside the row of the box but inside the form.
  return form(
    `${type}New.handleDoSubmitSearchUi`,
    `<div id="${word}new-search" class="item-search">
      ${box}
      ${iconButton(Image.iconSearchPng, '%stringz_btn_search%', { click: `${type}New.handleDoAddMoreUi` })}
    </div>
    <div id="${word}new-result" class="display-none"></div>`,
    `${word}new-livesearch`,
  );
}
