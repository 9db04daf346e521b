/** The rules of a prescription's lines. Data in, data out. */

import type { Data } from '../../models';
import type { DiagnosisRow } from '../../models/codes/records';
import { isSameId, revived, Store } from '../../utils';

export type Item = Data<'ScriptItem'>;

const MATERIAL_CODE_LENGTH = 8;

/** A quantity stays as it was typed, "1 box" too. Only an empty one becomes 1. */
export const quantityOf = (typed?: string): string => typed?.trim() || '1';

/** A code's row as a line, without its prices. A line stays what it is. */
export function convertCtxToScriptItem(source: object, type: string): Item {
  const renamed = Object.entries(source).map(([name, value]) => [name.replace(type, 'script_item'), value]);
  const item = revived('ScriptItem', Object.fromEntries(renamed));
  return { ...item, script_item_qty: quantityOf(item.script_item_qty), script_item_type: type };
}

export function getScriptItemType({ script_item_type: type, script_item_instruction, script_item_code }: Item): string {
  if (type && type !== 'script_item') return type;
  if (script_item_instruction?.trim()) return 'medicine';
  return (script_item_code?.trim().length ?? 0) >= MATERIAL_CODE_LENGTH ? 'material' : 'procedure';
}

/** What a row binds. */
export function describeScriptItem(item: Item, position: number, diagnoses: readonly DiagnosisRow[] = []): object {
  const { script_item_code: code, script_item_duration: duration, script_item_diagnosis: id } = item;
  return {
    ...Store.ScriptItem(item),
    tmp_script_item_array_index: position,
    tmp_script_item_code: getScriptItemType(item) === 'material' ? `0201 - ${code}` : code,
    tmp_script_item_duration: String(duration) === '0' ? '' : duration,
    tmp_script_item_diagnosis: id ? diagnoses.find((row) => isSameId(row.diagnosis_id, id))?.diagnosis_code : '...',
  };
}
