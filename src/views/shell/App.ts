/**
 * Page-level markup: a container whose %app-controller% token takes the current content, and two
 * empty spacers.
 */
export const App = {
  contentQov: '<div id="app-controller">%app-controller%</div>',
  contentSpacer: '<div class="spacer"></div>',
  contentSpacerSmall: '<div class="spacer-small"></div>',
};
