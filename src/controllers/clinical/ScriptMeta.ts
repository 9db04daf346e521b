/*
 * Shows the date and the acute switch of the prescription in progress and writes changes back to
 * it. The draft is not kept here but asked for through `scriptInProgress()` each time, so a page
 * must open its prescription before it calls `handleSetViewSelect`.
 */
import { find, setSwitch } from '../../toolkit';
import { Controller, draw, utils } from '../../utils';
import { typedDate } from '../../utils/Datetime';
import { views } from '../../views';
import type { Header } from './scriptDraft';
import { scriptInProgress } from './scriptInProgress';

/** The editor of the header of the prescription in progress. Every change goes straight into it. */
export class ScriptMeta extends Controller {
  private el: HTMLElement = document.createElement('div');

  handleSetViewSelect({ el }: { el: HTMLElement }): void {
    this.el = el;
    const { script_meta_dos, script_meta_is_acute } = scriptInProgress().draft.script_new_script_meta ?? {};
    draw(el, views.ScriptMeta.contentMeta, { script_meta_dos });
    const date = find<HTMLInputElement>(el, '#script_meta_dos');
    utils.datetime.initDatetime(null, null, date);
    // The condition looks at the draft anew on each call. A single diagnosis or medicine is enough
    // to make it false.
    utils.datetime.followToday(date, () => {
      const { script_new_diagnosis, script_new_medicine } = scriptInProgress().draft;
      return !script_new_diagnosis?.length && !script_new_medicine?.length;
    });
    setSwitch(find(el, '#script_meta_is_acute'), !!script_meta_is_acute);
  }

  /**
   * A checkbox has its state in `checked`, not in `value`. A date is put back into the box as
   * `typedDate` returns it, so box and draft hold the same text.
   */
  handleDoUpdateScriptMeta(input: HTMLInputElement): void {
    if (input.type === 'checkbox') return scriptInProgress().changeHeader({ script_meta_is_acute: input.checked });
    input.value = typedDate(input.value);
    scriptInProgress().changeHeader({ script_meta_dos: input.value });
  }

  /** Whether the date is a day. If not, the form says so. */
  passesChecks({ script_meta_dos: date }: Header = {}): boolean {
    // A date passes only if formatting gives back exactly the same text, so a day in another
    // notation fails just as an empty one does.
    const fails = () => !date || utils.datetime.setFriendly(date) !== date;
    return utils.validation.passesChecks(this.el, find(this.el, '.message'), [
      { fails, fields: ['script_meta_dos'], key: '%stringz_validation_invalidinputdaterequired%' },
    ]);
  }
}
