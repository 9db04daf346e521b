/*
 * Offers claims while the user types a number, and hands the picked one to the caller.
 * `handleSetViewInput` has to come first, since it makes the picker on which the other methods
 * work; before that they do nothing. Typed text goes to the claim search, and its answer is listed
 * through the picker. For a wider search, the picker hands over to the search dialog.
 */
import type { Data } from '../../models';
import { Controller, controller, draw, fill, newController, Store } from '../../utils';
import { views } from '../../views';
import type { StoredBill } from '../bills/storedBill';
import { LivePicker } from '../core/livePicker';
import { main } from '../shell/main';

const SHORTEST_SEARCH = 3;

/** The claim picker of the payment screens. It offers stored bills only. */
export class EdiNew extends Controller {
  private picker?: LivePicker<StoredBill>;

  /** `cb` gets every bill that is picked. */
  handleSetViewInput({ el }: { el: HTMLElement }, cb: (error: null, bill: StoredBill) => void): void {
    draw(el, fill(views.EdiNew.contentInput, { 'edinew-search': views.Image.iconSearchPng }));
    this.picker = new LivePicker(el, cb);
  }

  /** For a caller that takes one pick only. */
  setViewPicked(text: string | number | undefined): void {
    this.picker?.lock(text);
  }

  /**
   * Shorter text closes the list and sends nothing: '12' has two characters, '123' is the first
   * that is searched.
   */
  handleDoLiveSearch({ value }: HTMLInputElement): void {
    const { picker } = this;
    if (!picker || value.length < SHORTEST_SEARCH) return picker?.close();
    const onAnswer = picker.listing<Data<'EdiSearch'>>(
      (answer) => answer.edi_search_results,
      (el, data) => controller('EdiList').setViewResult({ el, data, cb: (_, bill) => picker.pick(bill) }),
    );
    const search = Store.EdiSearch({
      edi_search_claim_number: value,
      edi_search_location_id: main.location ?? undefined,
    });
    controller('EdiSearch').getEdiSearch(search, onAnswer);
  }

  handleDoAddMoreUi(): void {
    if (this.picker) newController('EdiSearch').handleSetView({}, this.picker.handOver());
  }
}
