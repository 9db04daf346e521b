import type { Callback, Data, Rec } from '../../models';
import {
  bindDataToUi,
  Controller,
  controller,
  draw,
  escapeText,
  fill,
  underOverlay,
  utils,
  written,
} from '../../utils';
import { views } from '../../views';

type Check = Rec<'FamilyCheckNew'>;

interface Block {
  el: HTMLElement;
  familyCheckNew: Check;
}

/** The time that the scheme is given to answer. */
const RESULT_DELAY_MS = 4000;

const maySubmit = () => controller('UserPrivilege').allows('FamilyCheck', 'DO');

const showDialog = (markup: string) => controller('Lightbox').setViewFullscreen(markup, null, true);

/** Submitting a family check, and the dialogs that tell what came of it. */
export class FamilyCheckNew extends Controller {
  private cache?: Block & { cb: Callback<Check> };
  private onProceed?: () => void;

  /** `cb` gets the server's answer when the result is due, unless the block has left the page by then. */
  handleSetView(block: Block, cb: Callback<Check>): void {
    this.cache = { ...block, cb };
    const { wrapper, contentControls } = views.FamilyCheckNew;
    draw(block.el, fill(wrapper, { 'familychecknew-content': contentControls }));
  }

  handleDoFamilyCheckNewUiConfirm(): void {
    if (maySubmit()) showDialog(views.FamilyCheckNew.contentConfirm);
  }

  handleDoFamilyCheckNewUi(): void {
    if (!this.cache || !maySubmit()) return;
    const { el, familyCheckNew, cb } = this.cache;
    const onAnswer = (submitted: Check | null) => {
      if (utils.url.openTestOutput(submitted?.family_check_new_test)) return;
      if (submitted?.family_check_new_res_uuid) {
        const whenDue = underOverlay(() => el.isConnected && cb(null, submitted));
        setTimeout(() => whenDue(null, null), RESULT_DELAY_MS);
      } else this.handleSetViewResultPending();
    };

    controller('Lightbox').removeViewFullscreen();
    const ends = written({ el, onAnswer });
    controller('Loading').setViewFullscreen(
      '%stringz_familycheck_familycheckinprogress%',
      '%stringz_familycheck_pleasewhitwhiledepsaregot%',
    );
    this.setFamilyCheckNew(familyCheckNew, ends);
  }

  /** `cb` is called when the user proceeds with dependants found. */
  handleSetViewResult(reply: Data<'FamilyCheckNew'>, cb: Callback<Data<'FamilyCheckNew'>>): void {
    const found = reply.family_check_new_res?.length ?? 0;
    const [warning] = reply.Warning ?? [];
    this.onProceed = found ? () => cb(null, reply) : undefined;
    const display = {
      tmp_dependents_found: found,
      tmp_claim_result: reply.Claim_result,
      tmp_claim_warning: warning ? `( ${escapeText(warning)} )` : '',
    };
    showDialog(bindDataToUi(views.FamilyCheckNew.contentResult, display));
  }

  handleSetViewResultPending(): void {
    const tmp_notice = utils.stringz.get('%stringz_familycheck_pendinghint%');
    showDialog(bindDataToUi(views.FamilyCheckNew.contentResultPending, { tmp_notice }));
  }

  handleDoProcessDependents(): void {
    if (!this.onProceed) return this.handleGoBack();
    controller('Lightbox').removeViewFullscreen();
    this.onProceed();
  }

  /** Back to the tab's overview, whose history now holds the check. */
  handleGoBack(): void {
    controller('Lightbox').removeViewFullscreen();
    controller('Account').handleSetViewFamilyCheck();
  }

  setFamilyCheckNew(record: Check, cb: Callback<Check>): void {
    record.set(record, cb);
  }
}
