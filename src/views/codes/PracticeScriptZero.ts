/*
 * Lays out the list of schemes with their settings for totals, an initially hidden text for an
 * empty list and an update button in the action bar.
 */
import { actionBar, button } from '../core/parts';

/**
 * The id belongs to the button itself, not to the div around it, so code that hides or shows this
 * id affects the button alone.
 */
const update = button('%stringz_practicescriptzero_addpracticescriptzero%', {
  id: 'practicescriptzero-controls',
  tip: '%stringz_btn_update%',
  click: 'PracticeScriptZero.handleDoAddPracticeScriptZeroUi',
});

export const PracticeScriptZero = {
  wrapper: '<section id="practicescriptzero-wrapper" class="card stack pane">%practicescriptzero-content%</section>',
  content: `
    <h2>%stringz_practicescriptzero_title%</h2>
    <p class="color-grey">%stringz_practicescriptzero_hint%</p>
    <div id="practicescriptzero-schemescriptzero"></div>
    <p class="empty display-none">%stringz_practicescriptzero_none%</p>
    ${actionBar(`<div class="controls">${update}</div>`)}`,
};
