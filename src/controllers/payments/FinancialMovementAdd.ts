/*
 * Draws the form that divides a claim's open lines anew between scheme and patient, and posts the
 * outcome. Drawing keeps the element, the request and the callback in `opened`, from which the
 * list of lines can be drawn again alone. When the grid hands over its lines, they become a record
 * that goes out through `sendOnce`. A redraw after that starts from the same request, with the
 * entered lines passed as `refused`.
 */
import type { Data } from '../../models';
import { find, hide } from '../../toolkit';
import { bound, controller, draw, escapeText, newController, Store, utils, wrapped } from '../../utils';
import { views } from '../../views';
import { accountRefOf, claimNumberOf, patientNameOf } from '../claims/claimDisplay';
import { type Lines, postedMovement } from './allocation';
import { openLinesQuery } from './allocationWithoutPayment';
import { SendsOnce } from './sendsOnce';

type Request = Data<'FinancialMovementAdd'>;
type OnStored = (answer: Request) => void;

/** Takes new shares for a claim's open lines, and posts those that have changed. */
export class FinancialMovementAdd extends SendsOnce<Request> {
  private opened?: { el: HTMLElement; request: Request; onStored: OnStored };

  handleSetView(
    { el, financialMovementAdd, refused }: { el: HTMLElement; financialMovementAdd: Request; refused?: Lines },
    onStored: OnStored,
  ): void {
    const {
      financial_movement_add_claims: claim = {},
      financial_movement_add_meta: meta = Store.FinancialMovementMeta({
        financial_movement_meta_dos: utils.datetime.today(),
      }),
    } = financialMovementAdd;
    // The request holds the same `meta` object that `followToday` changes below, so a day set
    // later still reaches the record, which is built when the lines are handed over.
    this.opened = { el, request: { ...financialMovementAdd, financial_movement_add_meta: meta }, onStored };
    const header = {
      tmp_financial_movement_meta_dos: meta.financial_movement_meta_dos,
      tmp_account_uuid: claim.account_uuid,
      tmp_bill_uuid: escapeText(claimNumberOf(claim.claim_number)),
    };
    draw(el, wrapped(views.FinancialMovementAdd), header);
    controller('App').setViewPatient({ name: patientNameOf(claim), reference: accountRefOf(claim) });
    this.followToday(el, (day) => {
      meta.financial_movement_meta_dos = day;
    });
    this.setViewMovementAllocateList(refused);
  }

  setViewMovementAllocateList(refused?: Lines): void {
    // `opened` is set by handleSetView, so before the first drawing there is no element to draw
    // into.
    if (!this.opened) return;
    const { el, request, onStored } = this.opened;
    const billItemList = openLinesQuery(request.financial_movement_add_claims?.bill_uuid);
    newController('AllocateNew').handleSetViewMovementAllocateList(
      { el: find(el, '#financialmovementadd_list'), billItemList, refused },
      (lines) => {
        const financial_movement_add_allocate = postedMovement(lines);
        const record = Store.FinancialMovementAdd({ ...request, financial_movement_add_allocate });
        hide(find(el, '#financialmovementadd-controls'));
        this.sendOnce({
          el,
          onStored,
          post: (cb) => this.setFinancialMovementAdd(record, cb),
          // `request` already carries its `meta`, so the redrawn form keeps its date and does not
          // fall back on today's.
          drawAgain: () => this.handleSetView({ el, financialMovementAdd: request, refused: lines }, onStored),
        });
      },
    );
  }

  handleDoToggleBalanceUi(side: string): void {
    // Every value other than 'scheme' counts as the patient's side.
    controller('AllocateNew').handleShiftAll(side === 'scheme' ? 'scheme' : 'patient');
  }

  handleDoUndoUi(): void {
    // Called without `refused`, so entered shares are not passed on. The header stays as drawn,
    // with its date.
    this.setViewMovementAllocateList();
  }

  handleSetViewResult(answer: Request, onBack: () => void): void {
    // The total shown is the number of posted entries, not an amount. With none it is 0.
    const shown = { tmp_financial_movement_total: answer.financial_movement_add_allocate?.length ?? 0 };
    this.setViewResult(bound(views.FinancialMovementAdd.contentResult, shown), onBack);
  }
}
