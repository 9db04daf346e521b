/**
 * A wrapper and its content, with the memo form's container left empty.
 */
export const PracticeMemo = {
  wrapper: '<div id="practicememo-wrapper"><div id="practicememo-content">%practicememo-content%</div></div>',
  content: '<div id="practicememo"><div id="practicememo-memoform"></div></div>',
};
