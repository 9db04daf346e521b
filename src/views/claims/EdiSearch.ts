/**
 * Provides the frame of the claim search: a visible search card and a result step that starts
 * hidden.
 */
export const EdiSearch = {
  wrapper: '<div id="edisearch-wrapper"><div id="edisearch-content">%edisearch-content%</div></div>',
  content: `
    <div id="edisearch" class="stack wide">
      <div id="edisearch-search" class="edisearch-form-step card"></div>
      <div id="edisearch-result" class="edisearch-form-step display-none"></div>
    </div>`,
};
