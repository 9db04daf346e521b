import type { Callback, Data, Rec } from '../../models';
import { Controller, drawList, fill, orReport, whileLoading } from '../../utils';
import { views } from '../../views';

type Privilege = Data<'Privilege'>;

/** The whole answer, or the privilege whose switch was moved. `reason` is an error text, or `[]` for no catalogue. */
type ListCallback = (reason: string | [] | null, result: Rec<'PrivilegeList'> | Privilege | null) => void;

interface ListArguments {
  el: HTMLElement;
  privilegeList: Rec<'PrivilegeList'>;
  listType?: 'setViewTable';
  /** Also hand `cb` the whole answer, once it is drawn. */
  returnAll?: boolean;
}

/** The catalogue of privileges, as a table of switches that are all off. */
export class PrivilegeList extends Controller {
  cache: { cb?: ListCallback; privilege: Privilege[] } = { privilege: [] };

  handleSetView({ el, privilegeList, listType = 'setViewTable', returnAll }: ListArguments, cb: ListCallback): void {
    const onAnswer = (answer: Rec<'PrivilegeList'> | null) => {
      const privilegeListResults = answer?.privilege_list_result;
      if (!privilegeListResults?.length) return cb([], null);
      this[listType]({ el, privilegeListResults }, cb);
      if (returnAll) cb(null, answer);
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
    { el, privilegeListResults }: { el: HTMLElement; privilegeListResults: Privilege[] },
    cb: ListCallback,
  ): void {
    this.cache = { cb, privilege: privilegeListResults };
    drawList(el, {
      rows: privilegeListResults.map(({ privilege_id, privilege_string_key }, position) => ({
        privilege_id,
        tmp_privilege_array_index: position,
        tmp_privilege_string_key: privilege_string_key,
      })),
      item: fill(views.PrivilegeList.listItemTable, { function: 'PrivilegeList.handleDoSelectPrivilegeList' }),
      headings: views.PrivilegeList.listHeadingsTable,
    });
  }

  handleDoSelectPrivilegeList(position: string | number): void {
    this.cache.cb?.(null, this.cache.privilege[Number(position)] ?? null);
  }

  getPrivilegeList(record: Rec<'PrivilegeList'>, cb: Callback<Rec<'PrivilegeList'>>): void {
    record.get(record, cb);
  }
}
