/**
 * Gives the frame of the journal page, with two steps, adding and information, that start hidden
 * like the block around them.
 */
export const Journal = {
  wrapper: '<div id="journal-wrapper">%journal-content%</div>',
  content: `
    <div id="journal" class="display-none">
      <div id="journal-journaladd" class="journal-form-step display-none"></div>
      <div id="journal-journalinfo" class="journal-form-step display-none"></div>
    </div>`,
};
