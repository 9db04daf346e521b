/**
 * Provides an empty frame with two steps, filter and search, both hidden by class at first.
 */
export const EdiLog = {
  wrapper: '<div id="edilog-wrapper"><div id="edilog-content">%edilog-content%</div></div>',
  content: `
    <div id="edilog">
      <div id="edilog-edifilter" class="edilog-form-step display-none"></div>
      <div id="edilog-edisearch" class="edilog-form-step display-none"></div>
    </div>`,
};
