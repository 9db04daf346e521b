/**
 * Gives the person form a stacked host to go into.
 */
export const PersonNew = {
  contentInput: '<div id="personnew"><div id="personnew-form" class="stack">%personnew-form%</div></div>',
};
