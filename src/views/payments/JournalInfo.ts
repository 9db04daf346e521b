/*
 * Templates for one stored journal: contentRef heads it with reference and total and belongs at
 * %journalinfo-ref% in content, above the slots for the lines and the controls.
 */
import { button, goBackButton } from '../core/parts';

/**
 * The delete button calls JournalInfo's own handleDoJournalDeleteUi; the confirmation in
 * JournalDelete calls the method of the same name on JournalDelete.
 */
export const JournalInfo = {
  wrapper: '<div id="journalinfo-wrapper">%journalinfo-content%</div>',
  content: `
    <div id="journalinfo-info" class="journalinfo-form-step stack">
      %journalinfo-ref%
      <div id="journalinfo-list" class="fitted-table"></div>
      <div id="journalinfo-controls" class="controls below-lines"></div>
    </div>`,
  contentRef: `
    <section class="card stack">
      <div class="toolbar">
        <h2>%stringz_journal_journalref% %tmp_journal_uuid%</h2>
        <strong class="pay-sum">%stringz_pay_totaljournal% %tmp_journal_total%</strong>
      </div>
      <div id="journalinfo-meta"></div>
    </section>`,
  contentControlsUpdate:
    button('%stringz_journal_deletejournal%', {
      kind: 'danger',
      tip: '%stringz_btn_delete%',
      click: 'JournalInfo.handleDoJournalDeleteUi',
    }) + goBackButton('JournalInfo.handleGoBack'),
};
