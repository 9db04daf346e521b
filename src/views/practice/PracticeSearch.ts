/**
 * Lays out the practice search as two steps, where the form shows first and the result stays
 * hidden until its display-none class is removed.
 */
export const PracticeSearch = {
  wrapper: '<div id="practicesearch-wrapper" class="stack wide">%practicesearch-content%</div>',
  content: `
    <div id="practicesearch-search" class="practicesearch-form-step"></div>
    <div id="practicesearch-result" class="practicesearch-form-step display-none"></div>`,
};
