/**
 * The memo's text goes between the textarea's tags, since the element has no value attribute.
 */
export const Memo = {
  form: `<textarea id="memo_memo" aria-label="%stringz_app_memoboard%"
    placeholder="%stringz_memo_placeholder%">%memo_memo%</textarea>`,
};
