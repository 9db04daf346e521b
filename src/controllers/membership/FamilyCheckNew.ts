import type { Callback, Data, Rec } from '../../models';
import { awaited, bound, controller, draw, escapeText, fill, utils, written } from '../../utils';
import { views } from '../../views';
import { ConfirmedAction } from '../core/confirmedAction';

type Check = Rec<'FamilyCheckNew'>;

interface Submission {
  el: HTMLElement;
  familyCheckNew: Check;
  cb: Callback<Check>;
}

/** The time that the scheme is given to answer. */
const RESULT_DELAY_MS = 4000;

/** Submitting a family check, and the dialogs that tell what came of it. */
export class FamilyCheckNew extends ConfirmedAction<Submission> {
  protected readonly right = ['FamilyCheck', 'DO'] as const;
  protected readonly question = views.FamilyCheckNew.contentConfirm;
  private block?: Submission;
  private onProceed?: () => void;

  /** `cb` gets the server's answer when the result is due, unless the block has left the page by then. */
  handleSetView(block: Omit<Submission, 'cb'>, cb: Callback<Check>): void {
    this.block = { ...block, cb };
    const { wrapper, contentControls } = views.FamilyCheckNew;
    draw(block.el, fill(wrapper, { 'familychecknew-content': contentControls }));
  }

  handleDoFamilyCheckNewUiConfirm(): void {
    this.open(this.block);
  }

  handleDoFamilyCheckNewUi(): void {
    this.confirm();
  }

  protected send({ el, familyCheckNew, cb }: Submission): void {
    const onAnswer = (submitted: Check | null) => {
      if (utils.url.openTestOutput(submitted?.family_check_new_test)) return;
      if (submitted?.family_check_new_res_uuid) {
        const whenDue = awaited(() => cb(null, submitted));
        setTimeout(() => whenDue(null, null), RESULT_DELAY_MS);
      } else this.handleSetViewResultPending();
    };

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
    this.setViewDialog(bound(views.FamilyCheckNew.contentResult, display));
  }

  handleSetViewResultPending(): void {
    const tmp_notice = utils.stringz.get('%stringz_familycheck_pendinghint%');
    this.setViewDialog(bound(views.FamilyCheckNew.contentResultPending, { tmp_notice }));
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
}
