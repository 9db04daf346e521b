/*
 * Gives CodeList the texts of a medicine row and the shared row handlers, with a flag for whether
 * prices show.
 */
import type { MedicineRow } from '../../models/codes/records';
import { shownIf } from '../../utils';
import { toNumber } from '../../utils/money';
import { actOnRow, CodeList, type PriceDisplay, priceText, selectRow } from './codeList';

export class MedicineList extends CodeList<'Medicine', MedicineRow> {
  protected readonly family = 'Medicine';
  readonly handleDoSelectMedicineList = selectRow;
  readonly handleDoSelectMedicineListAction = actOnRow;

  /**
   * A retail price of zero falls back to the cost: retail 0 and cost 12 show 12 for both.
   */
  protected decorate(row: MedicineRow, display: PriceDisplay): object {
    return {
      medicine_description: row.medicine_description ?? '',
      tmp_medicine_show_price: shownIf(!display.skipPricing),
      tmp_medicine_cost: priceText(row.medicine_cost, display),
      tmp_medicine_retail: priceText(toNumber(row.medicine_retail) || row.medicine_cost, display),
    };
  }
}
