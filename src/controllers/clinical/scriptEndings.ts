/** How a prescription in progress ends, on whichever screen it is written: published, or saved for later. */
import type { Composite } from '../../models/accounts/account';
import { toggle } from '../../toolkit';
import { controller, Store, utils, written } from '../../utils';
import { storeDraft } from '../core/drafts';
import { hasAllCodes } from '../core/liveSearch';
import { type Draft, prepared, problemWith } from './scriptDraft';
import type { ScriptInProgress } from './scriptInProgress';

/** A user without the right is told so. */
function mayStore({ stage }: ScriptInProgress): boolean {
  return controller('UserPrivilege').allows('AccountScript', 'VIEW') && stage === 'open' && hasAllCodes();
}

/** Hides the controls for good once the prescription is stored. */
export function showUntilStored(inProgress: ScriptInProgress, controls: HTMLElement): void {
  inProgress.watch(controls, () => toggle(controls, inProgress.stage !== 'stored'));
}

/** Checks and posts it. Unless it ends stored, it can be published again. `account` is where the result leads on to. */
export function publish(inProgress: ScriptInProgress, account?: Composite): void {
  if (!mayStore(inProgress)) return;
  const problem = problemWith(inProgress.draft);
  if (problem) return utils.validation.setUiFailedLightbox(problem);
  if (!controller('ScriptMeta').passesChecks(inProgress.draft.script_new_script_meta)) return;

  const request = prepared(inProgress.draft);
  const onAnswer = (answer: Draft | null) => {
    const published = { ...request, ...Store.sterilize('ScriptNew', answer ?? {}) };
    controller('ScriptNew').handleSetViewResult(published, account);
  };
  const ends = written({ onAnswer, always: (error) => inProgress.moveTo(error ? 'open' : 'stored') });
  inProgress.moveTo('sending');
  controller('ScriptNew').setScriptNew(Store.ScriptNew(request), ends);
}

export function saveForLater(inProgress: ScriptInProgress, leave: () => void): void {
  if (!mayStore(inProgress)) return;
  storeDraft(inProgress, { cache_new_type: 'script', cache_new_blob: inProgress.draft }, { leave });
}
