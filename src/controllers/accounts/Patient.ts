import { config } from '../../config';
import type { Callback, Data } from '../../models';
import type { Composite } from '../../models/accounts/account';
import { find, hide, show, showOnly } from '../../toolkit';
import { Controller, controller, draw, fill, newController, Store } from '../../utils';
import { views } from '../../views';
import { searchAnswer } from '../shell/searchAnswer';
import type { SearchForm } from '../shell/searchForm';
import { openNewAccount } from './PatientNew';

type Search = Data<'PatientSearch'>;
type Step = 'search' | 'result' | 'new';

/** The Patients screen: finds an account and opens it, or starts a new one. */
export class Patient extends Controller {
  /** `patientSearch` is the search whose page is on the screen. */
  private cache: { el?: HTMLElement; step?: Step; form?: SearchForm; patientSearch?: Search } = {};

  handleSetViewQov({ el }: { el: HTMLElement }, cb?: () => void): void {
    this.cache = { el };
    draw(el, fill(views.Patient.wrapper, { 'patient-content': '' }));
    cb?.();
  }

  handleSetViewPatientSearch(): void {
    const search = { search_type: 'Patient', search_label: '%stringz_search_search%' };
    this.cache.form = controller('Search').handleSetView<Search>(
      { el: this.openTab('search'), search, results: this.area('result') },
      (_, record) => {
        this.hideResult();
        this.handlePatientReq(record ?? {}, 0, (_error, rows) => rows && this.handleSetViewResult(rows));
      },
    );
    this.cache.form.focus();
    controller('App').setViewQovDescription('PatientSearch');
  }

  handleSetViewPatientAdd(): void {
    newController('PatientNew').handleSetViewQov({ el: this.openTab('new') }, openNewAccount);
    controller('App').setViewQovDescription('PatientNew');
  }

  /** The form says when nothing was found, and `cb` is then not called; it also says when the search failed. */
  handlePatientReq(record: Search, offset: number, cb: Callback<Composite[]>): void {
    const search = { ...record, patient_search_current_ctx: offset };
    const onAnswer = searchAnswer<'patient_search_results', Composite>('patient_search_results', (error, rows) => {
      if (error) this.cache.form?.showFailure();
      else this.cache.patientSearch = search;
      cb(error, rows);
    });
    controller('PatientSearch').getPatientSearch(Store.PatientSearch(search), onAnswer);
  }

  handleSetViewResult(rows: Composite[]): void {
    const el = this.area('result');
    const search = this.cache.patientSearch ?? {};
    const currentCtx = search.patient_search_current_ctx ?? 0;
    this.cache.step = 'result';
    show(el);

    const turnPage = (by: number) =>
      this.handlePatientReq(search, Math.max(currentCtx + by, 0), (_error, page) => {
        this.handleSetViewResult(page ?? rows);
        find(el, '.row[data-click]').focus();
      });
    controller('AccountList').setViewTable(
      { el, accountListResults: rows, controls: true, currentCtx },
      (_error, account, action) => {
        if (account) controller('App').init('Account', { account });
        else turnPage(action === 'next' ? config.MAX_DATA : -config.MAX_DATA);
      },
    );
  }

  handleGoBack(): void {
    if (this.cache.step === 'new') controller('MenuQov').handleInitFirstSubMenuQov();
    else if (this.cache.step === 'result') this.hideResult();
    else controller('App').init();
  }

  private hideResult(): void {
    this.cache.step = 'search';
    hide(this.area('result'));
  }

  /** The areas are drawn anew for each tab, which drops the late answers of the tab before. */
  private openTab(step: Step): HTMLElement {
    this.cache.step = step;
    draw(this.area('content'), views.Patient.content);
    const el = this.area(step);
    showOnly(el);
    return el;
  }

  private area(name: Step | 'content'): HTMLElement {
    return find(this.cache.el ?? document, `#patient-${name}`);
  }
}
