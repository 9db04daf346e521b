/**
 * Gives the quote list a host within nested wrapper elements.
 */
export const AccountQuote = {
  wrapper: '<div id="accountquote-wrapper"><div id="accountquote-content">%accountquote-content%</div></div>',
  content: '<div id="accountquote"><div id="accountquote-quotelist"></div></div>',
};
