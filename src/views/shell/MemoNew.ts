/*
 * A form for updating the memo, with the text area put in through %memonew-memoform%. An empty
 * memonew-changed container sits above it, and contentChanged shows a message together with a memo
 * text.
 */
import { button, form, message } from '../core/parts';

/**
 * The controls are a live region, so text put there is read out; contentUpdated has no role of its
 * own.
 */
export const MemoNew = {
  wrapper: '<div id="memonew-wrapper"><div id="memonew-content">%memonew-content%</div></div>',
  content: form(
    'MemoNew.handleDoAddMemoNewUi',
    `<div id="memonew-changed"></div>
    <div id="memonew-memoform">%memonew-memoform%</div>
    <div id="memonew-controls" class="controls" aria-live="polite">
      ${button('%stringz_update_update%', { tip: '%stringz_btn_update%' })}
    </div>
    ${message('memonew-validation')}`,
    'memonew',
  ),
  contentChanged: '<p class="color-dark-red" role="alert">%tmp_message%</p><p class="memo-stored">%memo_memo%</p>',
  contentUpdated: '<p class="heading color-success">%stringz_memo_memoupdated%</p>',
};
