/*
 * Reads the earlier checks of an account and draws them as a table, with `displayOf` preparing
 * each row. When there are none, `onEmpty` is called instead and the element gets no table. A
 * choice answers with the check itself, dependants included, so the caller can go on without
 * another request.
 */
import type { Callback, Rec } from '../../models';
import type { FamilyCheckRow } from '../../models/membership/familyCheck';
import { Controller, orReport, utils, whileLoading } from '../../utils';
import { views } from '../../views';
import { answerRow, drawTable } from '../core/choices';

interface ListArguments {
  el: HTMLElement;
  familyCheckList: Rec<'FamilyCheckList'>;
  /** The account has no checks, and nothing is drawn. */
  onEmpty?(): void;
}

/**
 * Only the first warning is shown: 'Accepted' with ['Lapsed ', 'Late'] becomes 'Accepted ( Lapsed
 * )'. A blank result reads as pending. Without dependants the row gets neither handler nor tip.
 */
function displayOf(check: FamilyCheckRow, position: number): object {
  const found = check.response_items?.length ?? 0;
  const result = check.Claim_result?.trim() || '%stringz_app_responsepending%';
  const [warning] = check.Warning ?? [];
  return {
    family_check_id: check.family_check_id,
    tmp_index: position,
    tmp_result: warning ? `${result} ( ${warning.trim()} )` : result,
    tmp_received: utils.datetime.setFriendly(check.family_check_timestamp),
    tmp_dependents_found: found,
    tmp_function: found ? 'FamilyCheckList.handleDoSelectFamilyCheckList' : '',
    tmp_tip: found ? '%stringz_btn_moreinfo%' : '',
  };
}

/** An account's earlier family checks. Those that found dependants can be chosen. */
export class FamilyCheckList extends Controller {
  /**
   * `cb` is called for choices only; loading the list does not call it.
   */
  handleSetView({ el, familyCheckList, onEmpty }: ListArguments, cb: Callback<FamilyCheckRow>): void {
    const setView = (answer: Rec<'FamilyCheckList'> | null) => {
      const familyCheckListResults = answer?.family_check_list_result;
      if (familyCheckListResults?.length) this.setViewTable({ el, familyCheckListResults }, cb);
      else onEmpty?.();
    };
    this.getFamilyCheckList(familyCheckList, whileLoading(el, orReport(setView)));
  }

  /**
   * Expects at least one row, as the empty case is settled by the caller above.
   */
  setViewTable(
    { el, familyCheckListResults: rows }: { el: HTMLElement; familyCheckListResults: FamilyCheckRow[] },
    cb: Callback<FamilyCheckRow>,
  ): void {
    const { listHeadingsTable: headings, listItemTable: item } = views.FamilyCheckList;
    drawTable(el, { rows, displayOf, headings, item }, (row) => cb(null, row));
  }

  /**
   * `displayOf` names this field in a string, so the two have to be renamed together.
   */
  readonly handleDoSelectFamilyCheckList = answerRow;
}
