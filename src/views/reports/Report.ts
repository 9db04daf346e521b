export const Report = {
  wrapper: '<div id="report-wrapper"><div id="report-content">%report-content%</div></div>',
  content: `
    <div id="report" class="display-none">
      <div id="report-search" class="report-form-step display-none"></div>
      <div id="report-output" class="report-form-step display-none"></div>
    </div>`,
};
