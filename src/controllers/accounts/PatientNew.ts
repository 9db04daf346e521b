import type { Callback, Data, Rec } from '../../models';
import type { Composite } from '../../models/accounts/account';
import { Controller, controller, draw, fill, newController, orReport, Store, utils, whileLoading } from '../../utils';
import { views } from '../../views';
import { LivePicker } from '../core/livePicker';
import { main } from '../shell/main';
import { otherLocationOf, type PickCallback } from './patientRows';

export function openNewAccount(_error: string | null, account: Composite | null): void {
  if (!account) return;
  controller('App').init('Account', { account });
  controller('PopUp').handleSetViewLocal('%stringz_popup_newaccountmade%');
}

/** The way to a new account, and the picker with which other screens choose a patient. */
export class PatientNew extends Controller {
  private cache: { enterAgain?: () => void; picker?: LivePicker<Composite>; found?: Composite[] } = {};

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
    this.cache.picker = new LivePicker(el, cb, (account) => !otherLocationOf(account));
  }

  /** For a caller that takes one pick only. */
  setViewPicked(text: string | undefined): void {
    this.cache.picker?.lock(text);
  }

  handleDoLiveSearch(input: HTMLInputElement): void {
    const search = Store.PatientSearch({
      patient_search_account_uuid: input.value,
      patient_search_location_id: main.location ?? undefined,
    });
    const onAnswer = this.cache.picker?.listing<Data<'PatientSearch'>>(
      (answer) => answer.patient_search_results,
      (el, data) => {
        this.cache.found = data;
        controller('PatientList').setViewResult({ el, data, cb: 'PatientNew.handleDoSelectPatientResult' });
      },
    );
    if (onAnswer) controller('PatientSearch').getFromAnywhere(search, onAnswer);
  }

  handleDoSelectPatientResult(position: string | number): void {
    this.cache.picker?.pick(this.cache.found?.[Number(position)]);
  }

  handleDoAddMoreUi(): void {
    const { picker } = this.cache;
    if (picker) controller('PatientSearch').handleSetView({}, picker.handOver());
  }

  /** A failure goes to `cb`, which may find a refusal in it. */
  handlePatientNewReq(request: Data<'PatientNew'>, cb: Callback<Rec<'PatientNew'>>): void {
    this.setPatientNew(Store.PatientNew(request), cb);
  }

  private setViewLocationPrompt(el: HTMLElement): void {
    const tmp_prompt = utils.stringz.get('%stringz_patientnew_locationprompt%');
    draw(el, views.PatientNew.contentLocation, { tmp_prompt });
  }
}
