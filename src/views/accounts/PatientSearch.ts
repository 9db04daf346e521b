/**
 * Holds the search and result steps, both hidden at first and sharing a class so they can be
 * switched together.
 */
export const PatientSearch = {
  wrapper:
    '<div id="patientsearch-wrapper" class="wide"><div id="patientsearch-content">%patientsearch-content%</div></div>',
  content: `
    <div id="patientsearch" class="stack">
      <div id="patientsearch-search" class="patientsearch-form-step display-none"></div>
      <div id="patientsearch-result" class="patientsearch-form-step display-none"></div>
    </div>`,
};
