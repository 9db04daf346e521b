import { field, iconButton } from '../core/parts';
import { searchStep } from './addScreens';

const searchBox = `<input type="search" id="diagnosis_search" name="diagnosis_search" autocomplete="off"
  aria-label="%stringz_diagnosisnew_searchfordiagnosis%" placeholder="%stringz_search_codeordescription%"
  data-input="DiagnosisNew.handleDoLiveSearch">`;

export const DiagnosisNew = {
  wrapper: '<section id="diagnosisnew-wrapper" class="card stack">%diagnosisnew-content%</section>',
  contentSearch: searchStep('diagnosis', 'DiagnosisNew.handleGoBack'),
  contentInput: `
    <div class="diagnosis-picker stack">
      <div class="filters">
        ${field('%stringz_diagnosisnew_title%', searchBox, '%tmp_display_title%')}
        ${iconButton('%diagnosisnew-search%', '%stringz_btn_search%', { click: 'DiagnosisNew.handleDoAddMoreUi' })}
      </div>
      <div id="diagnosisnew-result" class="display-none"></div>
      <div id="diagnosisnew-list"></div>
    </div>`,
};
