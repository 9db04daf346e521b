import type { Callback, Data, Rec } from '../../models';
import type { Composite } from '../../models/accounts/account';
import { closeDialogs, find, show } from '../../toolkit';
import { Controller, controller, Store, wrapped } from '../../utils';
import { views } from '../../views';
import { searchAnswer } from '../shell/searchAnswer';
import type { PickCallback } from './patientRows';

/** The search for patients, and the dialog in which the patient picker offers it. */
export class PatientSearch extends Controller {
  handleSetView(_args: object, cb: PickCallback): void {
    const markup = wrapped(views.PatientSearch);
    const dialog = controller('Lightbox').setViewFullscreen(markup, 'patientsearch-lightbox');
    const [el, elRes] = [find(dialog, '#patientsearch-search'), find(dialog, '#patientsearch-result')];
    show(el);
    const search = { search_type: 'Patient', search_title: '%stringz_search_searchforaccount%' };
    controller('Search').handleSetViewType<Composite>({ el, elRes, search }, (_error, account) => {
      closeDialogs([dialog]);
      if (account) cb(null, account);
    });
  }

  /** The dialog's search. The Patients screen keeps to its location, and asks for itself. */
  handlePatientSearchReq(search: Data<'PatientSearch'>, cb: Callback<Composite[]>): void {
    const form = controller('Search').formInUse();
    if (form) form.searchedAt = null;
    this.getFromAnywhere(search, searchAnswer('patient_search_results', cb));
  }

  /** Patients are seen, and pay, at other locations than their own too: where the chosen one has nobody, all are asked. */
  getFromAnywhere(search: Data<'PatientSearch'>, cb: Callback<Rec<'PatientSearch'>>): void {
    this.getPatientSearch(Store.PatientSearch(search), (error, answer) => {
      if (error || !search.patient_search_location_id || answer?.patient_search_results?.length) cb(error, answer);
      else this.getFromAnywhere({ ...search, patient_search_location_id: undefined }, cb);
    });
  }
}
