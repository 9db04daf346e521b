import type { Callback, Data, Rec } from '../../models';
import type { Composite } from '../../models/accounts/account';
import { find, hide, show } from '../../toolkit';
import {
  bindDataToUi,
  Controller,
  controller,
  draw,
  fill,
  latest,
  newController,
  orReport,
  Store,
  utils,
  whileLoading,
} from '../../utils';
import { views } from '../../views';
import { main } from '../shell/main';
import type { PickCallback } from './patientRows';

interface Picker {
  input: HTMLInputElement;
  icon: HTMLElement;
  /** Holds the loading line, or the note that the search failed. */
  state: HTMLElement;
  results: HTMLElement;
  rows: Composite[];
  cb: PickCallback;
}

export function openNewAccount(_error: string | null, account: Composite | null): void {
  if (!account) return;
  controller('App').init('Account', { account });
  controller('PopUp').handleSetViewLocal('%stringz_popup_newaccountmade%');
}

/** The way to a new account, and the picker with which other screens choose a patient. */
export class PatientNew extends Controller {
  private cache: { enterAgain?: () => void; picker?: Picker } = {};

  /** The details form, once a practice that has locations has chosen one. `cb` gets the account that it creates. */
  handleSetViewQov({ el }: { el: HTMLElement }, cb: Callback<Composite>): void {
    const isOwnScreen = main.navigation.cache.currentController === 'PatientNew';
    this.cache.enterAgain = () => this.handleSetViewQov({ el }, cb);
    const onLocations = (locations: Data<'Pos'>[] | null) => {
      if (locations?.length && !main.location) this.setViewLocationPrompt(el);
      else newController('AccountInfo').handleSetView({ el }, isOwnScreen ? openNewAccount : cb);
    };
    el.replaceChildren();
    controller('Pos').fetchLocations(whileLoading(el, orReport(onLocations)));
  }

  handleDoLocationProceed(): void {
    this.cache.enterAgain?.();
  }

  handleDoLocationReturn(): void {
    controller('App').init();
  }

  /** Draws the picker. `cb` gets every patient that is picked. */
  handleSetViewInput({ el }: { el: HTMLElement }, cb: PickCallback): void {
    draw(el, fill(views.PatientNew.contentInput, { 'patientnew-search': views.Image.iconSearchPng }));
    this.cache.picker = {
      input: find(el, '#patient_search'),
      icon: find(el, '#patient_search_icon'),
      state: find(el, '.patient-picker-state'),
      results: find(el, '#patientnew-result'),
      rows: [],
      cb,
    };
  }

  /** For a caller that takes one pick only: the picker shows the text, and takes no more input. */
  setViewPicked(text: string | undefined): void {
    const picker = this.closeResults();
    if (!picker) return;
    Object.assign(picker.input, { value: text ?? '', disabled: true });
    hide(picker.icon);
  }

  handleDoLiveSearch(input: HTMLInputElement): void {
    const picker = this.closeResults();
    if (!picker) return;
    const search = Store.PatientSearch({
      patient_search_account_uuid: input.value,
      patient_search_location_id: main.location,
    });
    // A failure is not for the error console, which would close the dialog around the picker.
    const onAnswer: Callback<Rec<'PatientSearch'>> = (_error, answer) => {
      picker.rows = answer?.patient_search_results ?? [];
      if (!picker.rows.length) return;
      const { results: el, rows: data } = picker;
      controller('PatientList').setViewResult({ el, data, cb: 'PatientNew.handleDoSelectPatientResult' });
      show(el);
    };
    controller('PatientSearch').getPatientSearch(search, whileLoading(picker.state, onAnswer));
  }

  handleDoSelectPatientResult(position: string | number): void {
    const picker = this.closeResults();
    const account = picker?.rows[Number(position)];
    if (!account) return;
    picker.input.focus();
    picker.cb(null, account);
  }

  handleDoAddMoreUi(): void {
    const picker = this.closeResults();
    if (!picker) return;
    picker.input.value = '';
    controller('PatientSearch').handleSetView({}, picker.cb);
  }

  /** A failure goes to `cb`, which may find a refusal in it. */
  handlePatientNewReq(request: Data<'PatientNew'>, cb: Callback<Rec<'PatientNew'>>): void {
    this.setPatientNew(Store.PatientNew(request), cb);
  }

  setPatientNew(record: Rec<'PatientNew'>, cb: Callback<Rec<'PatientNew'>>): void {
    record.set(record, cb);
  }

  private setViewLocationPrompt(el: HTMLElement): void {
    const tmp_prompt = utils.stringz.get('%stringz_patientnew_locationprompt%');
    draw(el, bindDataToUi(views.PatientNew.contentLocation, { tmp_prompt }));
  }

  /** Hides the live results, and drops the answer of a search that is still out. */
  private closeResults(): Picker | undefined {
    const { picker } = this.cache;
    if (!picker) return undefined;
    hide(picker.results);
    picker.state.replaceChildren();
    latest(picker.state, () => {});
    return picker;
  }
}
