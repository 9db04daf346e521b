/*
 * Draws the screen for one claim, opens the step for a new movement inside it, and reopens the
 * claim once that is done. The element and claim kept by the first call feed the second, which
 * does nothing before it.
 */
import type { Data } from '../../models';
import { find, show } from '../../toolkit';
import { Controller, controller, draw, newController, wrapped } from '../../utils';
import { views } from '../../views';

interface MovementArguments {
  el: HTMLElement;
  financialMovement?: Data<'FinancialMovement'>;
}

/** The screen on which what a claim still owes is split anew between scheme and patient. */
export class FinancialMovement extends Controller {
  cache: { el?: HTMLElement; claim?: Data<'Claims'> } = {};

  handleSetViewQov({ el, financialMovement }: MovementArguments, cb?: () => void): void {
    const claim = financialMovement?.financial_movement_claims;
    // Without a claim there is nothing to split: the earlier screen returns, the cache stays as it
    // was and `cb` is not called.
    if (!claim) return controller('App').initEarlierScreen();
    this.cache = { el, claim };
    draw(el, wrapped(views.FinancialMovement));
    cb?.();
  }

  handleSetViewFinancialMovementAdd(): void {
    const { el, claim } = this.cache;
    if (!el) return;
    const step = find(el, '.financialmovement-form-step');
    show(find(el, '#financialmovement'), step);
    // The step's answer goes to the result view, which gets the way back to the claim as its
    // callback.
    newController('FinancialMovementAdd').handleSetView(
      { el: step, financialMovementAdd: { financial_movement_add_claims: claim } },
      (answer) => controller('FinancialMovementAdd').handleSetViewResult(answer, () => this.handleGoBack()),
    );
    controller('App').setViewQovDescription('FinancialMovementAdd');
  }

  handleGoBack(): void {
    controller('Claim').handleReopen();
  }
}
