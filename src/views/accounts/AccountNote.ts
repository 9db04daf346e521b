export const AccountNote = {
  wrapper: '<div id="accountnote-wrapper"><div id="accountnote-content">%accountnote-content%</div></div>',
  content: `
    <div id="accountnote" class="stack">
      <div id="accountnote-notenew" class="card"></div>
      <div id="accountnote-notelist"></div>
    </div>`,
};
