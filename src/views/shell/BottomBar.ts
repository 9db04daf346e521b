/**
 * Builds the bottom bar around a caller's line, which goes in as it stands, so tokens in it are
 * still there to be filled.
 */
export const bottomBar = (line: string): string => `
  <div id="bottombar-menu"></div>
  <div id="bottombar-meta"><span>${line} %stringz_app_poweredby%</span>%app-logo%</div>`;

/**
 * The line is itself a token, so the finished span holds two tokens side by side.
 */
export const BottomBar = { content: bottomBar('%stringz_app_practiceperformance%') };
