import type { Callback, Data } from '../../models';
import type { DependantRow } from '../../models/membership/records';
import { find, findAll } from '../../toolkit';
import { Controller, drawList, Store, wording } from '../../utils';
import { views } from '../../views';
import { convertMedicalSchemeDependentToPerson, fullNameOf, idOrDobOf } from '../accounts/people';
import { CODE, isMain, keepExclusive, MAIN, setViewCover } from './cover';

/** `medical_scheme_dependent_import` is true on the row that is chosen in a selectable table. */
type TableRow = Data<'MedicalSchemeDependent'> & { medical_scheme_dependent_import?: boolean };

/** The rows of each table in the page. They are its caller's own, which is how the caller learns of changes. */
const tables = new WeakMap<Element, readonly TableRow[]>();

function displayOf(row: TableRow, position: number): object {
  const person = convertMedicalSchemeDependentToPerson(row);
  return {
    ...Store.MedicalSchemeDependent(row),
    tmp_medical_scheme_dependent_array_index: position,
    tmp_medical_scheme_dependent_main: isMain(row) ? views.MedicalSchemeDependent.mainMemberText : '',
    tmp_medical_scheme_dependent_full_name: fullNameOf(person),
    tmp_medical_scheme_dependent_id_or_dob: idOrDobOf(person),
  };
}

function setViewTable(el: Element, rows: readonly TableRow[], headings: string, item: string): void {
  drawList(el, { rows: rows.map(displayOf), frame: views.MedicalSchemeDependentList.list, headings, item });
  tables.set(find(el, 'ul'), rows);
  for (const [i, line] of findAll(el, '.row:not(.row-heading)').entries()) {
    const row = rows[i] ?? {};
    setViewCover(line, { ...row, [MAIN]: isMain(row) });
  }
}

/** The people of an account: their request, and the tables in which their cover is changed. */
export class MedicalSchemeDependentList extends Controller {
  /** Everybody on the account, covered or not. An answer without a list is a failure, never "nobody". */
  getPeople(accountUuid: string | undefined, cb: Callback<DependantRow[]>, activeOnly?: boolean): void {
    const query = Store.MedicalSchemeDependentList({
      medical_scheme_dependent_list_include_all: true,
      medical_scheme_dependent_list_account_uuid: accountUuid,
      medical_scheme_dependent_list_active_only: activeOnly,
    });
    this.getMedicalSchemeDependentList(query, (error, answer) => {
      const people = answer?.medical_scheme_dependent_list_result;
      if (people) cb(null, people);
      else cb(error ?? wording('%stringz_dependent_notloaded%'), null);
    });
  }

  /** A table in which one row is chosen. With `editable`, codes and the main member are changed in it too. */
  setViewListTableSelect(el: Element, rows: readonly TableRow[], editable = false): void {
    const view = views.MedicalSchemeDependentList;
    if (editable) setViewTable(el, rows, view.listHeadingsSelectEdit, view.listItemTableSelectEdit);
    else setViewTable(el, rows, view.listHeadingsSelect, view.listItemTableSelect);
  }

  setViewListTableEdit(el: Element, rows: readonly TableRow[]): void {
    const { listHeadingsEdit, listItemTableEdit } = views.MedicalSchemeDependentList;
    setViewTable(el, rows, listHeadingsEdit, listItemTableEdit);
  }

  handleDoUpdateCodeListSelect(position: string, control: HTMLInputElement | HTMLSelectElement): void {
    this.handleDoUpdateCodeList(position, control);
  }

  /** Of each kind of switch, at most one is on in a table. */
  handleDoUpdateCodeList(position: string, control: HTMLInputElement | HTMLSelectElement): void {
    const table = control.closest('ul');
    const rows = table && tables.get(table);
    const changed = rows?.[Number(position)];
    if (!table || !changed) return;
    if (control instanceof HTMLSelectElement) {
      changed[CODE] = control.value === 'Default' ? undefined : control.value;
      return;
    }
    const flag = control.id === MAIN ? MAIN : 'medical_scheme_dependent_import';
    // Turning one off leaves the others: a merged list can come with two main members.
    if (control.checked) for (const row of rows) row[flag] = false;
    changed[flag] = control.checked;
    keepExclusive(table, control);
  }
}
