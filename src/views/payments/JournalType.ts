/*
 * The step in which the user picks a journal type before proceeding; form fills the
 * %journaltype-form% slot in content.
 */
import { button, field, form, formFoot, goBackButton, textField } from '../core/parts';
import { journalTypeSelect } from './journalTypes';

/**
 * The description field starts hidden, and the select reports each change to handleDoSelectTypeUi,
 * the place to reveal it for a type that needs one.
 */
export const JournalType = {
  content: form(
    'JournalType.handleDoJournalTypeUi',
    `<h2>%stringz_journal_title%</h2>
    %journaltype-form%
    ${formFoot('journaltype-validation', button('%stringz_app_proceed%'), goBackButton('JournalType.handleGoBack'))}`,
  ),
  form: `
    <div id="journaltype-form" class="stack">
      ${field('%stringz_journal_journaltype%', journalTypeSelect({ 'data-change': 'JournalType.handleDoSelectTypeUi' }))}
      <div id="journaltype-other" class="display-none">
        ${textField('journal_type_other_description', '%stringz_procedure_description%', { value: '' })}
      </div>
    </div>`,
};
