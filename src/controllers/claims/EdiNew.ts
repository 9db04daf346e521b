import type { Callback, Rec } from '../../models';
import { find, hide, show } from '../../toolkit';
import { Controller, controller, draw, fill, latest, newController, Store, whileLoading } from '../../utils';
import { views } from '../../views';
import type { StoredBill } from '../bills/storedBill';
import { main } from '../shell/main';

type PickCallback = (error: null, bill: StoredBill) => void;

interface Picker {
  input: HTMLInputElement;
  icon: HTMLElement;
  /** Holds the loading line, or the note of a failure. */
  state: HTMLElement;
  results: HTMLElement;
  cb: PickCallback;
}

const SHORTEST_SEARCH = 3;

/** The claim picker of the payment screens. It offers stored bills only. */
export class EdiNew extends Controller {
  private picker?: Picker;

  /** `cb` gets every bill that is picked. */
  handleSetViewInput({ el }: { el: HTMLElement }, cb: PickCallback): void {
    draw(el, fill(views.EdiNew.contentInput, { 'edinew-search': views.Image.iconSearchPng }));
    this.picker = {
      input: find(el, '#edi_search'),
      icon: find(el, '#edi_search_icon'),
      state: find(el, '.edinew-state'),
      results: find(el, '#edinew-result'),
      cb,
    };
  }

  /** For a caller that takes one pick only: the picker shows the text, and takes no more input. */
  setViewPicked(text: string | number | undefined): void {
    const picker = this.closeResults();
    if (!picker) return;
    Object.assign(picker.input, { value: text ?? '', disabled: true });
    hide(picker.icon);
  }

  handleDoLiveSearch({ value }: HTMLInputElement): void {
    const picker = this.closeResults();
    if (!picker || value.length < SHORTEST_SEARCH) return;
    // A failure is not for the error console, which would close the dialog around the picker.
    const onAnswer: Callback<Rec<'EdiSearch'>> = (_error, answer) => {
      const data = answer?.edi_search_results;
      if (!data?.length) return;
      const cb: Callback<StoredBill> = (_, bill) => bill && this.handleDoSelectEdiResult(bill);
      controller('EdiList').setViewResult({ el: picker.results, data, cb });
      show(picker.results);
    };
    const search = Store.EdiSearch({ edi_search_claim_number: value, edi_search_location_id: main.location });
    controller('EdiSearch').getEdiSearch(search, whileLoading(picker.state, onAnswer));
  }

  handleDoSelectEdiResult(bill: StoredBill): void {
    const picker = this.closeResults();
    picker?.input.focus();
    picker?.cb(null, bill);
  }

  handleDoAddMoreUi(): void {
    const picker = this.closeResults();
    if (!picker) return;
    picker.input.value = '';
    newController('EdiSearch').handleSetView({}, picker.cb);
  }

  /** Hides the live results, and drops the answer of a search that is still out. */
  private closeResults(): Picker | undefined {
    const { picker } = this;
    if (!picker) return undefined;
    hide(picker.results);
    picker.state.replaceChildren();
    latest(picker.state, () => {});
    return picker;
  }
}
