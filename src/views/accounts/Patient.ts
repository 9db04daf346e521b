/**
 * Holds the search, result and new steps, all hidden at first; their common class lets them be
 * switched as a group.
 */
export const Patient = {
  wrapper: '<div id="patient-wrapper"><div id="patient-content">%patient-content%</div></div>',
  content: `
    <div id="patient" class="stack">
      <div id="patient-search" class="patient-form-step card display-none"></div>
      <div id="patient-result" class="patient-form-step stack display-none"></div>
      <div id="patient-new" class="patient-form-step display-none"></div>
    </div>`,
};
