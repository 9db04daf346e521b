import type { ProcedureRow } from '../../models/codes/records';
import { utils } from '../../utils';
import { actOnRow, CodeList, priceText, selectRow } from './codeList';

/** Draws lab codes too. */
export class ProcedureList extends CodeList<'Procedure', ProcedureRow> {
  protected readonly family = 'Procedure';
  readonly handleDoSelectProcedureList = selectRow;
  readonly handleDoSelectProcedureListAction = actOnRow;

  protected decorate(row: ProcedureRow): object {
    if (!row.procedure_value) utils.calculate.calculateBilling('procedure', null, row);
    return { tmp_procedure_cost: priceText(row.procedure_cost) };
  }
}
