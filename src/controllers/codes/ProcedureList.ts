/*
 * Gives `CodeList` what is particular to procedures.
 */
import type { ProcedureRow } from '../../models/codes/records';
import { toNumber } from '../../utils/money';
import { actOnRow, CodeList, priceText, selectRow } from './codeList';

/** Draws lab codes too. */
export class ProcedureList extends CodeList<'Procedure', ProcedureRow> {
  protected readonly family = 'Procedure';
  readonly handleDoSelectProcedureList = selectRow;
  readonly handleDoSelectProcedureListAction = actOnRow;

  protected decorate(row: ProcedureRow): object {
    // `||` lets a retail price of 0 fall back as well as a missing one: with retail 0 and cost 350
    // the row shows 350.
    return { tmp_procedure_cost: priceText(toNumber(row.procedure_retail) || row.procedure_cost) };
  }
}
