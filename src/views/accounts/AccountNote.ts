import { listHost } from '../core/parts';

/**
 * Puts the card for a new note above the list of notes, which has its own empty text.
 */
export const AccountNote = {
  wrapper: '<div id="accountnote-wrapper"><div id="accountnote-content">%accountnote-content%</div></div>',
  content: `
    <div id="accountnote" class="stack">
      <div id="accountnote-notenew" class="card"></div>
      ${listHost('accountnote-notelist', '%stringz_accountnote_none%')}
    </div>`,
};
