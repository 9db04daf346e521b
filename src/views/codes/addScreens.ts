/** The templates that the add screens of all code families have. */
import { actionBar, button, form, formFoot, goBackButton, joined, type Operation } from '../core/parts';

/**
 * The word must be in lower case, as it becomes part of the ids: 'diagnosis' gives
 * diagnosisnew-search and diagnosisnew-result. The result element starts hidden.
 */
export const searchStep = (word: string, goBack: Operation) => `
  <div id="${word}new-search"></div>
  <div id="${word}new-result" class="display-none"></div>
  <div class="controls">${goBackButton(goBack)}</div>`;

/**
 * Derives ids, placeholders and handler names from the type alone, so a controller must follow the
 * same naming: 'Medicine' expects MedicineNew with handleDoAddMedicineUi and handleDoSaveMedicine.
 */
export function lineAddScreen(type: 'Procedure' | 'Material' | 'Medicine', addLabel: string) {
  const word = type.toLowerCase();
  // The save button has no click, because the form around these controls carries the save
  // operation.
  const controls = formFoot(
    `${word}manage-validation`,
    button('%stringz_app_saveitems%', { tip: '%stringz_btn_save%' }),
    button(addLabel, {
      kind: 'secondary',
      tip: '%stringz_btn_add%',
      click: joined(`${type}New`, `handleDoAdd${type}Ui`),
    }),
    goBackButton(`${type}New.handleGoBack`),
  );
  // The manage part starts hidden beside the visible search part, so both can be in the page
  // before any line is chosen.
  return {
    wrapper: `<section id="${word}new-wrapper" class="card">%${word}new-content%</section>`,
    content: `
      <div id="${word}new-contentsearch" class="stack">%${word}new-contentsearch%</div>
      <div id="${word}new-contentmanage" class="stack display-none">%${word}new-contentmanage%</div>`,
    contentSearch: searchStep(word, `${type}New.handleDoGoBackUi`),
    contentManage: `
      <div id="${word}manage-billmeta"></div>
      ${form(joined(`${type}New`, `handleDoSave${type}`), `<div id="${word}manage-list"></div>${actionBar(controls)}`)}`,
  };
}
