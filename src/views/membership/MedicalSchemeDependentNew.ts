/*
 * Holds the blocks for new dependants and a button that adds another; `%tmp_show_add%` stands
 * inside a class attribute, so it takes class names.
 */
import { button } from '../core/parts';

export const MedicalSchemeDependentNew = {
  contentInput: `
    <div class="stack">
      <div id="medicalschemedependentnew-form" class="stack"></div>
      <div class="controls %tmp_show_add%">
        ${button('%medicalschemedependentnew-add% %stringz_personnew_addperson%', {
          kind: 'secondary',
          tip: '%stringz_btn_add%',
          click: 'MedicalSchemeDependentNew.handleDoAddMoreUi',
        })}
      </div>
    </div>`,
};
