import type { Data, Rec } from '../../models';
import { Controller, Store, utils } from '../../utils';
import { views } from '../../views';
import { answerRow, drawTable } from '../core/choices';
import { findRow, openFresh, type Pages } from '../core/freshEdit';
import { fullNameOf } from './people';
import { loadList } from './tabLists';

type Entry = Data<'PatientEmployer'>;
type OnSelect = (error: null, entry: Entry, action: 'select') => void;

/** An entry that lacks an id is known by what it holds. */
function keyOf({ patient_employer_employer: employer, patient_employer_employer_claim: claim }: Entry): string {
  const ids = [employer?.employer_id, claim?.employer_claim_id];
  return JSON.stringify(ids.every(Boolean) ? ids : [employer, claim]);
}

export class PatientEmployerList extends Controller {
  /** Shows the first page. An entry that is chosen is answered as it is stored by then. */
  handleSetView(args: { el: HTMLElement; patientEmployerList: Data<'PatientEmployerList'> }, cb: OnSelect): void {
    const { el, patientEmployerList } = args;
    const pages: Pages<Rec<'PatientEmployerList'>, Entry> = {
      request: (offset, deliver) => {
        const page = { ...patientEmployerList, patient_employer_list_current_ctx: offset };
        this.getPatientEmployerList(Store.PatientEmployerList(page), deliver);
      },
      rowsOf: (answer) => answer.patient_employer_list_result,
    };
    const choose: OnSelect = (_, chosen) => {
      const isChosen = (row: Entry) => keyOf(row) === keyOf(chosen);
      const answerFresh = openFresh<Entry>((row) => cb(null, row, 'select'));
      findRow(pages, isChosen, answerFresh);
    };
    loadList<Entry>(
      el,
      (deliver) => pages.request(0, (error, answer) => deliver(error, answer?.patient_employer_list_result ?? null)),
      (patientEmployerListResults) => this.setViewTable({ el, patientEmployerListResults }, choose),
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
}
