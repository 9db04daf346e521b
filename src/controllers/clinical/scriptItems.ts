/** The rules of a prescription's lines. Data in, data out. */

import type { Data } from '../../models';
import type { DiagnosisRow } from '../../models/codes/records';
import { isSameId, revived, Store } from '../../utils';
import { changeTypeBasic } from '../../utils/Obj';
import { materialCode } from '../codes/codeTexts';

export type Item = Data<'ScriptItem'>;

/** A quantity stays as it was typed, "1 box" too. Only an empty one becomes 1. */
export const quantityOf = (typed?: string): string => typed?.trim() || '1';

/** A code's row as a line, without its prices. A line stays what it is. */
export function convertCtxToScriptItem(source: object, type: string): Item {
  const item = revived('ScriptItem', Store.sterilize('ScriptItem', changeTypeBasic(source, {}, type, 'script_item')));
  return { ...item, script_item_qty: quantityOf(item.script_item_qty), script_item_type: type };
}

/** A number stays on one line with its unit: nobody may read half a dose. */
const withWholeDoses = (text?: string) => text?.replace(/(\d) +(?=\p{L})/gu, '$1\u00a0');

/** What a row binds. */
export function describeScriptItem(item: Item, position: number, diagnoses: readonly DiagnosisRow[] = []): object {
  const { script_item_code: code, script_item_duration: duration, script_item_diagnosis: id } = item;
  return {
    ...Store.ScriptItem(item),
    tmp_script_item_array_index: position,
    tmp_script_item_code: item.script_item_type === 'material' ? materialCode(code) : code,
    tmp_script_item_name: withWholeDoses(item.script_item_name),
    tmp_script_item_instruction: withWholeDoses(item.script_item_instruction),
    tmp_script_item_duration: String(duration) === '0' ? '' : withWholeDoses(duration),
    tmp_script_item_diagnosis: id ? diagnoses.find((row) => isSameId(row.diagnosis_id, id))?.diagnosis_code : '...',
  };
}
