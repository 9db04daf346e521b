/*
 * Provides the live patient search and the prompt to choose a location.
 */
import { livePicker } from '../core/livePicker';
import { button, field, iconButton } from '../core/parts';

/**
 * The handler runs on every input event, not only when the user leaves the field.
 */
const input = `
  <input type="search" id="patient_search" autocomplete="off" placeholder="%stringz_patientnew_searchhint%"
    data-input="PatientNew.handleDoLiveSearch">`;

/**
 * The first argument is a token rather than a fixed image, so the icon can be decided when the
 * template is filled.
 */
const searchIcon = iconButton('%patientnew-search%', '%stringz_search_searchforaccount%', {
  id: 'patient_search_icon',
  click: 'PatientNew.handleDoAddMoreUi',
});

/**
 * The location prompt leaves by one of two handlers, proceed or return.
 */
export const PatientNew = {
  contentInput: livePicker('patientnew', field('%stringz_patient_patient%', input), searchIcon),
  contentLocation: `
    <section class="card card-roomy">
      <div class="notice">
        <h2>%stringz_pos_chooselocation%</h2>
        <p>%tmp_prompt%</p>
        <div class="controls">
          ${button('%stringz_app_proceed%', { tip: '%stringz_btn_proceed%', click: 'PatientNew.handleDoLocationProceed' })}
          ${button('%stringz_patientnew_return%', { kind: 'secondary', click: 'PatientNew.handleDoLocationReturn' })}
        </div>
      </div>
    </section>`,
};
