import type { Callback } from '../../models';
import { addedLineCost, type TimedCode } from '../../models/codes/addedLines';
import type { ProcedureRow } from '../../models/codes/records';
import { boundRows, Controller, controller, escapeText, Store } from '../../utils';
import { sortOutRounding } from '../../utils/money';
import { views } from '../../views';
import { describeLine } from '../bills/lineDisplay';
import type { Line } from '../bills/lines';
import type { Tariff } from '../bills/payer';
import { modifierGroups } from './modifierGroups';
import { applyModifiers, type Modifiers } from './modifierRules';

/** The row of the code itself. The search may find longer codes too, in any order. */
function lookUp(code: string, tariff: Tariff, cb: Callback<ProcedureRow>): void {
  controller('ProcedureSearch').getProcedureSearch(
    Store.ProcedureSearch({
      procedure_search_code: code,
      procedure_search_medical_scheme_number: tariff.medicalSchemeMedNumber,
      procedure_search_old_value: tariff.oldValue,
    }),
    (error, answer) =>
      cb(error, answer?.procedure_search_results?.findLast(({ procedure_code }) => procedure_code === code) ?? null),
  );
}

/** Prices tariff modifiers: those on a procedure line, and those that add a line of their own. */
export class Modifier extends Controller {
  readonly handleApplyModifier = applyModifiers;

  /** The row of 1211, 0011 or 0036, priced and named for the period in `chosen`. None if the modifier does not apply. */
  handleApplyTimedProc(chosen: Modifiers, code: TimedCode, tariff: Tariff, cb: Callback<ProcedureRow>): void {
    const isTooShort = !addedLineCost(code, 1, chosen);
    if (isTooShort) return cb(null, null);
    const period =
      code === '1211'
        ? `${chosen.modifier_res_mins}mins`
        : `${chosen.modifier_start_time} - ${chosen.modifier_end_time}`;
    lookUp(code, tariff, (error, row) => {
      const cost = addedLineCost(code, row?.procedure_cost, chosen);
      const procedure_name = `${row?.procedure_name ?? ''} ${period}`.trim();
      cb(error, cost ? { ...row, procedure_name, procedure_cost: cost, procedure_retail: cost } : null);
    });
  }

  readonly handleGetSomeModifier = lookUp;

  /** One row for each modifier that the priced lines carry. */
  handleSetViewAppliedLineGroupList(lines: readonly Line[], isPrivate: boolean): string {
    const rows = modifierGroups(lines, isPrivate).map(({ code, name, procedures, amount }) => ({
      ...describeLine({
        bill_item_name: name,
        bill_item_value: sortOutRounding(amount),
        [isPrivate ? 'bill_item_patient_liable' : 'bill_item_scheme_liable']: amount,
      }),
      tmp_bill_item_class: `modifier_for_${code}`,
      tmp_mod_bill_item_array_index: code,
      tmp_bill_item_modifier: escapeText(this.handleSetViewAppliedProcList(procedures)),
    }));
    return boundRows(rows, views.BillItemList.listItemEditRemoveModGroup);
  }

  handleSetViewAppliedProcList(codes: readonly string[]): string {
    return codes.map((code) => code.slice(-4)).join(', ');
  }
}
