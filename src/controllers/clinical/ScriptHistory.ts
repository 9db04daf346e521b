import type { Data } from '../../models';
import type { ScriptRow } from '../../models/clinical/scripts';
import { find } from '../../toolkit';
import { Controller, controller, draw, reportProblem, revived } from '../../utils';
import { views } from '../../views';
import { parsedBlob } from '../core/drafts';
import type { CopyAction, Draft } from './scriptDraft';

/** Gives the draft from which a prescription was published, out of the answer to its read. */
export function publishedDraft(onDraft: (stored: Draft) => void): (scripts: Data<'Script'>[] | null) => void {
  return (scripts) => {
    const stored = parsedBlob(scripts?.[0]?.script_blob);
    if (stored) onDraft(revived('ScriptNew', stored));
    else reportProblem('%stringz_loading_failed%');
  };
}

/** An account's stored prescriptions, each of which can be printed or copied. */
export class ScriptHistory extends Controller {
  /** `onCopy` hears which prescription is to be copied. `publishedDraft` gives its draft. */
  handleSetViewInput(
    { el, scriptHistory }: { el: HTMLElement; scriptHistory: Data<'ScriptHistory'> },
    onCopy: (row: ScriptRow, action: CopyAction) => void,
  ): void {
    draw(el, views.ScriptHistory.contentInput);
    const scriptList = { script_list_account_uuid: scriptHistory.script_history_account_uuid };
    controller('ScriptList').handleSetView({ el: find(el, '#scripthistory-scriptlist'), scriptList }, (row) =>
      controller('Script').setViewOptionMenu(row, (action) => onCopy(row, action)),
    );
  }
}
