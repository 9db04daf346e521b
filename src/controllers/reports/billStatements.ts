/** The road of a bill's statement and of a claim's: its options, then the statement in a dialog, printed at once. */

import type { Data } from '../../models';
import type { StatementBill } from '../../models/reports/papers';
import { find } from '../../toolkit';
import { Controller, controller, fill, utils } from '../../utils';
import { setPrintRegion } from '../../utils/Print';
import { views } from '../../views';
import { describeInjury, letterheadOf } from './billDetails';
import { drawPaper, type Paper } from './paper';
import { emailStatement } from './statementMail';

/**
 * What a subclass hands over to have its statement drawn. The picked parts go through to
 * `drawPaper`, with the injury and the filter note laid over `fields`.
 */
export interface StatementPaper extends Pick<Paper, 'fields' | 'phones' | 'bankDetail'> {
  /** As answered: its doctor may head the paper. */
  bill: StatementBill;
  employer?: Data<'PatientEmployer'>;
  accountUuid?: string;
  /** It has only the lines on which something is owed. */
  outstandingOnly?: boolean;
  /**
   * Called with the report's element once the paper stands in it, and before it is printed.
   */
  drawLines(el: HTMLElement): void;
}

/**
 * Each switch is found by the end of its id, such as `_statement_detailed`, so forms whose ids
 * begin differently can share this. The form has to hold all four.
 */
export function readSwitches(form: Element) {
  const isOn = (name: string) => find<HTMLInputElement>(form, `[id$="_statement_${name}"]`).checked;
  return {
    detailed: isOn('detailed'),
    include_payments: isOn('include_payments'),
    include_journals: isOn('include_journals'),
    outstanding: isOn('outstanding'),
  };
}

export abstract class Statement extends Controller {
  /** The one privilege of both statements. */
  readonly controller = 'ReportClaimsStatement';
  protected abstract readonly name: 'ReportBillStatement' | 'ReportClaimsStatement';
  /**
   * Set once a statement has been drawn. Before that there is nothing to send, and e-mailing
   * returns at once.
   */
  private shown?: { el: HTMLElement; accountUuid?: string };

  handleDoEmailStatementUi(): void {
    if (!this.shown) return;
    const texts = { subject: '%stringz_claimstatement_emailsubject%', body: '%stringz_claimstatement_emailbody%' };
    emailStatement(this.shown.el, this.shown.accountUuid, texts);
  }

  handleDoGoBackUi(): void {
    controller('Lightbox').removeViewFullscreen();
  }

  protected setViewOptions(): void {
    const { contentOptions, contentControls } = views[this.name];
    // The slot is named after the lower-cased name: `ReportBillStatement` fills
    // `reportbillstatement-controls`.
    const markup = fill(contentOptions, { [`${this.name.toLowerCase()}-controls`]: contentControls });
    const dialog = controller('Lightbox').setViewFullscreen(markup);
    find(dialog, '[type="submit"]').focus();
  }

  /**
   * The print region is set on every call, also when the privilege is then refused.
   */
  protected mayPrint(): boolean {
    setPrintRegion();
    return controller('UserPrivilege').allows(this.controller, 'VIEW');
  }

  protected setViewStatement({
    bill,
    employer,
    accountUuid,
    outstandingOnly,
    drawLines,
    ...paper
  }: StatementPaper): void {
    const { wrapper, content, contentIod } = views[this.name];
    const injury = describeInjury(employer);
    // Takes down the full-screen view that is still up, such as the options, before the statement
    // opens its own.
    this.handleDoGoBackUi();
    const frame = fill(views.Report.wrapperControls, { controller: this.name });
    const el = find(controller('Lightbox').setViewFullscreen(frame), '#report-wrapper');
    drawPaper(el, {
      ...paper,
      wrapper,
      content: injury ? contentIod : content,
      fields: { ...paper.fields, ...injury, tmp_filtered: outstandingOnly && '%stringz_paper_outstandingonly%' },
      practice: letterheadOf(bill, (doctor) => doctor.practice_contact_id),
    });
    drawLines(el);
    this.shown = { el, accountUuid };
    utils.print.handleDoPrint(el);
  }
}
