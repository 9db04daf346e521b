/*
 * Fetches the prescriptions that match a query and draws them as a table whose rows report a click
 * to `onRow`. `displayOf` works out the texts of a row, while the row itself goes to the callback
 * unchanged.
 */
import type { Data } from '../../models';
import type { ScriptRow } from '../../models/clinical/scripts';
import { Controller, orReport, Store, utils, whileLoading } from '../../utils';
import { views } from '../../views';
import { answerRow, drawTable } from '../core/choices';
import { describeScript } from './scriptDraft';

function displayOf(row: ScriptRow, position: number): object {
  // Code and description are joined by a space. Without a description, `trim` takes off the space
  // that is left over, so "J45 " becomes "J45".
  const diagnoses =
    row.script_diagnosis?.map((it) => `${it.diagnosis_code} ${it.diagnosis_description ?? ''}`.trim()) ?? [];
  return {
    ...describeScript(row.script_account_dependent, row.script_meta),
    tmp_script_array_index: position,
    tmp_script_timestamp: utils.datetime.setFriendly(row.script_timestamp),
    tmp_script_diagnosis: `${diagnoses.join(', ')}.`,
    tmp_script_item_length: row.script_item?.length ?? 0,
  };
}

/** The table of an account's stored prescriptions. Without any, nothing is drawn. */
export class ScriptList extends Controller {
  readonly handleDoSelectScriptList = answerRow;

  handleSetView(
    { el, scriptList }: { el: HTMLElement; scriptList: Data<'ScriptList'> },
    onRow: (row: ScriptRow) => void,
  ): void {
    const { listHeadingsTable: headings, listItemTable: item } = views.ScriptList;
    // A null answer, one without a list and one with an empty list are treated alike.
    const setViewTable = (answer: Data<'ScriptList'> | null) => {
      const rows = answer?.script_list_result;
      if (rows?.length) drawTable(el, { rows, headings, item, displayOf }, onRow);
    };
    this.getScriptList(Store.ScriptList(scriptList), whileLoading(el, orReport(setViewTable)));
  }
}
