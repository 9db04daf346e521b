import type { Callback, Data, Rec } from '../../models';
import { Controller, Store, utils } from '../../utils';
import { views } from '../../views';
import { answerRow, drawTable } from '../core/choices';
import { fullNameOf } from './people';
import { loadList } from './tabLists';

type Entry = Data<'PatientEmployer'>;
type OnSelect = (error: null, entry: Entry, action: 'select') => void;

export class PatientEmployerList extends Controller {
  /** Shows the first page. */
  handleSetView(args: { el: HTMLElement; patientEmployerList: Data<'PatientEmployerList'> }, cb: OnSelect): void {
    const query = Store.PatientEmployerList({ patient_employer_list_current_ctx: 0, ...args.patientEmployerList });
    loadList<Entry>(
      args.el,
      (deliver) =>
        this.getPatientEmployerList(query, (error, answer) =>
          deliver(error, answer?.patient_employer_list_result ?? null),
        ),
      (patientEmployerListResults) => this.setViewTable({ el: args.el, patientEmployerListResults }, cb),
    );
  }

  setViewTable(args: { el: HTMLElement; patientEmployerListResults: Entry[] }, cb: OnSelect): void {
    const { listItemTable: item, listHeadingsTable: headings } = views.PatientEmployerList;
    const displayOf = (entry: Entry, position: number) => ({
      ...Store.Employer(entry.patient_employer_employer),
      ...Store.EmployerClaim(entry.patient_employer_employer_claim),
      tmp_patient_employer_array_index: position,
      tmp_person_full_name: fullNameOf(entry.patient_employer_person),
      tmp_injury_date: utils.datetime.setFriendly(entry.patient_employer_employer_claim?.employer_claim_injury_date),
    });
    drawTable(args.el, { rows: args.patientEmployerListResults, item, headings, displayOf }, (entry) =>
      cb(null, entry, 'select'),
    );
  }

  readonly handleDoSelectPatientEmployerList = answerRow;

  getPatientEmployerList(record: Rec<'PatientEmployerList'>, cb: Callback<Rec<'PatientEmployerList'>>): void {
    record.get(record, cb);
  }
}
