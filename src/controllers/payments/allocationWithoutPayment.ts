import type { Data, Rec } from '../../models';
import { find, hide, toggle } from '../../toolkit';
import { Controller, controller, draw, orReport, Store, utils, whileLoading } from '../../utils';
import { views } from '../../views';
import { hasAmount, isMoved, type Lines, linesOf, type PayLine, type Side, withRefusedEntries } from './allocation';
import type { AllocationGrid } from './allocationGrid';

interface ListArguments {
  el: HTMLElement;
  billItemList: Data<'BillItemList'>;
  /** The lines of an attempt that the server refused. */
  refused?: Lines;
}

type OnSave = (lines: PayLine[]) => void;

/** Every line of the bill on which either side still owes something. */
export const openLinesQuery = (billUuid: string | undefined): Data<'BillItemList'> => ({
  bill_item_list_type: 'all_liable',
  bill_item_list_bill_uuid: billUuid,
  bill_item_list_current_ctx: 0,
});

/**
 * In a form with allocations only the button books. Tab fills the next empty cell, and Enter must not book that unseen:
 * it leads to the button.
 */
export function drawAllocationForm(el: HTMLElement, markup: string): void {
  draw(el, markup);
  find(el, 'form').addEventListener('keydown', (event) => {
    if (event.key !== 'Enter' || !(event.target instanceof HTMLInputElement)) return;
    event.preventDefault();
    find(el, '[type="submit"]').focus();
  });
}

/** `AllocateNew`'s lists without a payment: a journal's and a movement's. Each hands its lines to its screen to post. */
export abstract class AllocationWithoutPayment extends Controller {
  private plain?: { el: HTMLElement; lines: PayLine[]; onSave: OnSave; grid?: AllocationGrid };

  handleSetViewAllocateList(args: ListArguments, onSave: OnSave): void {
    this.openPlain(args, views.AllocateNew.contentPlain, 'setViewListEdit', onSave);
  }

  handleSetViewMovementAllocateList(args: ListArguments, onSave: OnSave): void {
    this.openPlain(args, views.AllocateNew.contentPlainMovement, 'setViewListEditMovement', onSave);
  }

  handleDoSaveAllocatePlainInputUi(): void {
    if (!this.plain?.grid?.passesChecks()) return;
    const lines = this.plain.lines.filter(hasAmount);
    if (lines.length > 0) return this.handOver(lines);
    const message = find(this.plain.el, '#allocatenew-validation');
    utils.validation.setUiFailed(null, null, message, '%stringz_validation_allocationrequired%');
  }

  handleDoSaveAllocatePlainInputMovementUi(): void {
    if (this.plain?.grid?.passesChecks()) this.handOver(this.plain.lines.filter(isMoved));
  }

  /** A movement: the side is to owe all that is open. */
  handleShiftAll(side: Side): void {
    this.plain?.grid?.shift(side);
  }

  private handOver(lines: PayLine[]): void {
    if (!this.plain) return;
    utils.validation.setUiPassed(null, null, find(this.plain.el, '#allocatenew-validation'));
    hide(find(this.plain.el, '#allocatenew-controls'));
    find(this.plain.el, '#allocatenew-allocate').toggleAttribute('inert', true);
    this.plain.onSave(lines);
  }

  private openPlain(
    { el, billItemList, refused = [] }: ListArguments,
    markup: string,
    layout: 'setViewListEdit' | 'setViewListEditMovement',
    onSave: OnSave,
  ): void {
    const plain: typeof this.plain = { el, lines: [], onSave };
    this.plain = plain;
    drawAllocationForm(el, markup);
    const host = find(el, '#allocatenew-allocate');

    const drawGrid = (answer: Rec<'BillItemList'> | null) => {
      plain.lines = withRefusedEntries(linesOf(answer), refused);
      const hasLines = plain.lines.length > 0;
      toggle(find(el, '#allocatenew-none'), !hasLines);
      toggle(find(el, '#allocatenew-controls'), hasLines);
      if (!hasLines) return;
      plain.grid = controller('PayItemList')[layout]({
        el: host,
        messageEl: find(el, '#allocatenew-validation'),
        lines: () => plain.lines,
        onChange: (lines) => {
          plain.lines = lines;
        },
      });
    };
    const query = Store.BillItemList({ ...billItemList, bill_item_list_include_script_zero: true });
    controller('BillItemList').getBillItemList(query, whileLoading(host, orReport(drawGrid)));
  }
}
