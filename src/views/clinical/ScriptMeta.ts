/*
 * Builds the fields for a script's date and its acute or chronic switch, with a place for
 * validation messages. Both inputs share one change handler, so it has to work out which one
 * changed.
 */
import { type Attributes, dateField, field, message, switchInput } from '../core/parts';

const stored: Attributes = { 'data-change': 'ScriptMeta.handleDoUpdateScriptMeta' };

export const ScriptMeta = {
  contentMeta: `
    <div id="script_meta">
      ${dateField('script_meta_dos', '%stringz_bill_dos%', stored)}
      ${field(
        '%stringz_script_acutechronic%',
        switchInput('script_meta_is_acute', ['%stringz_script_chronic%', '%stringz_script_acute%'], {
          'aria-label': '%stringz_script_acutechronic%, %stringz_bill_isacute%',
          ...stored,
        }),
      )}
      ${message('scriptmeta-validation')}
    </div>`,
};
