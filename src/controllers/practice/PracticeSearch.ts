import type { Callback, Data } from '../../models';
import { closeDialogs, find } from '../../toolkit';
import { Controller, controller, Store, wrapped } from '../../utils';
import { views } from '../../views';
import { searchAnswer } from '../shell/searchAnswer';
import type { Doctor } from './doctors';

/** The dialog that searches the register of all doctors. */
export class PracticeSearch extends Controller {
  /** `cb` gets the doctor that is picked; it is not called when the dialog is closed. */
  handleSetView(_args: object, cb: Callback<Doctor>): void {
    const markup = wrapped(views.PracticeSearch);
    const dialog = controller('Lightbox').setViewFullscreen(markup, 'practicesearch-lightbox');
    controller('Search').handleSetViewType<Doctor>(
      {
        el: find(dialog, '#practicesearch-search'),
        elRes: find(dialog, '#practicesearch-result'),
        search: { search_title: '%stringz_search_searchfordoctor%', search_type: 'Practice' },
      },
      (_, doctor) => {
        closeDialogs([dialog]);
        cb(null, doctor);
      },
    );
  }

  handlePracticeSearchReq(data: Data<'PracticeSearch'>, cb: Callback<Doctor[]>): void {
    this.getPracticeSearch(Store.PracticeSearch(data), searchAnswer('practice_search_results', cb));
  }
}
