/*
 * Requests the privileges and draws them as a table, with one callback serving both the loading
 * and the later use of the rows. `handleSetView` passes a filled answer to `setViewTable`, which
 * can also draw rows that a caller already holds. The callback therefore has to tell a whole
 * answer from a single privilege by the shape of its second argument.
 */
import type { Data, Rec } from '../../models';
import { Controller, fill, orReport, whileLoading } from '../../utils';
import { views } from '../../views';
import { answerRow, drawTable } from '../core/choices';

type Privilege = Data<'Privilege'>;

/** Gets the whole answer, and later each privilege whose switch is moved. Without a catalogue, `reason` says why. */
type ListCallback = (reason: string | [] | null, result: Rec<'PrivilegeList'> | Privilege | null) => void;

/** The catalogue of privileges, as a table of switches that are all off. */
export class PrivilegeList extends Controller {
  /**
   * The row template calls this by its name in a string, so a rename must also be made in
   * `setViewTable`.
   */
  readonly handleDoSelectPrivilegeList = answerRow;

  handleSetView(
    { el, privilegeList }: { el: HTMLElement; privilegeList: Rec<'PrivilegeList'> },
    cb: ListCallback,
  ): void {
    const onAnswer = (answer: Rec<'PrivilegeList'> | null) => {
      const privilegeListResults = answer?.privilege_list_result;
      // An empty array is truthy, so a caller that tests `reason` stops here just as it does after
      // an error.
      if (!privilegeListResults?.length) return cb([], null);
      this.setViewTable({ el, privilegeListResults }, cb);
      cb(null, answer);
    };
    this.getPrivilegeList(
      privilegeList,
      whileLoading(
        el,
        orReport(onAnswer, (error) => cb(error, null)),
      ),
    );
  }

  setViewTable(
    { el, privilegeListResults: rows }: { el: HTMLElement; privilegeListResults: Privilege[] },
    cb: ListCallback,
  ): void {
    const { listItemTable, listHeadingsTable: headings } = views.PrivilegeList;
    const item = fill(listItemTable, { function: 'PrivilegeList.handleDoSelectPrivilegeList' });
    const displayOf = ({ privilege_id, privilege_string_key }: Privilege, position: number) => ({
      privilege_id,
      tmp_privilege_array_index: position,
      tmp_privilege_string_key: privilege_string_key,
    });
    drawTable(el, { rows, item, headings, displayOf }, (privilege) => cb(null, privilege));
  }
}
