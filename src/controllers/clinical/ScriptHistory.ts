import type { Data } from '../../models';
import type { ScriptRow } from '../../models/clinical/scripts';
import { find } from '../../toolkit';
import {
  Controller,
  controller,
  draw,
  latest,
  orReport,
  reportProblem,
  revived,
  Store,
  underOverlay,
} from '../../utils';
import { views } from '../../views';
import { parsedBlob } from '../core/drafts';
import type { CopyAction, Draft } from './scriptDraft';

/** An account's stored prescriptions, each of which can be printed or copied. */
export class ScriptHistory extends Controller {
  /** `onCopy` gets the draft from which the chosen prescription was published, and whose that was. */
  handleSetViewInput(
    { el, scriptHistory }: { el: HTMLElement; scriptHistory: Data<'ScriptHistory'> },
    onCopy: (stored: Draft, action: CopyAction, patient?: Data<'Person'>) => void,
  ): void {
    function copy({ script_uuid, script_account_dependent }: ScriptRow, action: CopyAction): void {
      const take = (scripts: Data<'Script'>[] | null) => {
        const stored = parsedBlob(scripts?.[0]?.script_blob);
        if (stored) onCopy(revived('ScriptNew', stored), action, script_account_dependent);
        else reportProblem('%stringz_loading_failed%');
      };
      const query = Store.Script({ script_uuid, script_blob: 'true' });
      controller('Script').getScript(query, underOverlay(latest(el, orReport(take))));
    }

    draw(el, views.ScriptHistory.contentInput);
    const scriptList = { script_list_account_uuid: scriptHistory.script_history_account_uuid };
    controller('ScriptList').handleSetView({ el: find(el, '#scripthistory-scriptlist'), scriptList }, (row) =>
      controller('Script').setViewOptionMenu(row, (action) => copy(row, action)),
    );
  }
}
