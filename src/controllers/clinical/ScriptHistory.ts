import type { Data } from '../../models';
import type { ScriptRow } from '../../models/clinical/scripts';
import { find } from '../../toolkit';
import {
  Controller,
  controller,
  draw,
  latest,
  onThisScreen,
  orReport,
  reportProblem,
  revived,
  Store,
  underOverlay,
} from '../../utils';
import { views } from '../../views';
import { parsedBlob } from '../core/drafts';
import type { CopyAction, Draft } from './scriptDraft';

/** Gives the draft from which a prescription was published. A later read for `el` takes the place of this one. */
export function readPublished(el: Element, script_uuid: string | undefined, onDraft: (stored: Draft) => void): void {
  const take = (scripts: Data<'Script'>[] | null) => {
    const stored = parsedBlob(scripts?.[0]?.script_blob);
    if (stored) onDraft(revived('ScriptNew', stored));
    else reportProblem('%stringz_loading_failed%');
  };
  const query = Store.Script({ script_uuid, script_blob: 'true' });
  controller('Script').getScript(query, underOverlay(onThisScreen(latest(el, orReport(take)))));
}

/** An account's stored prescriptions, each of which can be printed or copied. */
export class ScriptHistory extends Controller {
  /** `onCopy` hears which prescription is to be copied. `readPublished` reads it. */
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
