/*
 * Gives CodeList what it needs for materials: the texts of a row and the shared handlers for
 * selecting and acting on one.
 */
import type { MaterialRow } from '../../models/codes/records';
import { actOnRow, CodeList, type PriceDisplay, priceText, selectRow } from './codeList';
import { materialCode } from './codeTexts';

export class MaterialList extends CodeList<'Material', MaterialRow> {
  protected readonly family = 'Material';
  readonly handleDoSelectMaterialList = selectRow;
  readonly handleDoSelectMaterialListAction = actOnRow;

  protected decorate(row: MaterialRow, display: PriceDisplay): object {
    // Each price is formatted from its own field; a missing description becomes an empty text.
    return {
      material_description: row.material_description ?? '',
      tmp_material_code: materialCode(row.material_code),
      tmp_material_cost: priceText(row.material_cost, display),
      tmp_material_retail: priceText(row.material_retail, display),
    };
  }
}
