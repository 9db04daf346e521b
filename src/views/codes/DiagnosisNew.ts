/*
 * Provides the templates for finding a diagnosis: a full search step and a compact picker with
 * live search. The picker is a form, so submitting it and typing in its box lead to different
 * handlers of the same controller.
 */
import { enteredCodes } from '../core/liveSearch';
import { field, form, iconButton, input } from '../core/parts';
import { searchStep } from './addScreens';

/**
 * Each change of the text runs the live search. The aria label is needed because a placeholder is
 * no lasting name for the box.
 */
const box = input('diagnosis_search', {
  type: 'search',
  value: '',
  placeholder: '%stringz_search_codeordescription%',
  'aria-label': '%stringz_diagnosisnew_searchfordiagnosis%',
  'data-input': 'DiagnosisNew.handleDoLiveSearch',
});

/**
 * `contentSearch` and `contentInput` both contain the id diagnosisnew-result, so a lookup by that
 * id is only clear while one of them is on the page.
 */
export const DiagnosisNew = {
  wrapper: '<section id="diagnosisnew-wrapper" class="card stack">%diagnosisnew-content%</section>',
  contentSearch: searchStep('diagnosis', 'DiagnosisNew.handleGoBack'),
  contentInput: `
    <div class="diagnosis-picker stack">
      ${form(
        'DiagnosisNew.handleDoSubmitSearchUi',
        `<div class="diagnosis-box">
          ${field('%stringz_diagnosisnew_title%', box, '%tmp_display_title%')}
          ${iconButton('%diagnosisnew-search%', '%stringz_btn_search%', { click: 'DiagnosisNew.handleDoAddMoreUi' })}
          ${enteredCodes('DiagnosisNew')}
        </div>`,
      )}
      <div id="diagnosisnew-result" class="display-none"></div>
      <div id="diagnosisnew-list"></div>
    </div>`,
};
