/** The one owner of the prescription being written. Screens draw it, change it and post it; none keeps a copy. */
import { controller, workingCopy } from '../../utils';
import { InProgress } from '../core/inProgress';
import type { Draft, Header } from './scriptDraft';
import type { Item } from './scriptItems';

const sessionCopy = workingCopy('ScriptNew');

export class ScriptInProgress extends InProgress<Draft> {
  get draft(): Readonly<Draft> {
    return this.current;
  }

  changeHeader(fields: Header): void {
    this.change({ script_new_script_meta: { ...this.current.script_new_script_meta, ...fields } });
  }

  /** That very line, not another of the same medicine. */
  removeItem(chosen: Item): void {
    this.change({ script_new_medicine: this.current.script_new_medicine?.filter((item) => item !== chosen) });
  }

  protected get isLatest(): boolean {
    return this === scriptInProgress();
  }

  protected mirror(): void {
    sessionCopy.write(this.current);
  }
}

/** The prescription opened last; an empty one before the first. */
export function scriptInProgress(): ScriptInProgress {
  return controller('ScriptNew').cache.inProgress;
}

export function openScript(draft: Draft): ScriptInProgress {
  const opened = new ScriptInProgress({});
  controller('ScriptNew').cache.inProgress = opened;
  opened.change(draft);
  return opened;
}
