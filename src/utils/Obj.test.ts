/*
 * Checks the renaming copy on one object: `pay_meta_pay_uuid` loses only its first "pay",
 * `pay_total` replaces the target's 0, and the target's own `meta` survives.
 */
import { expect, it } from 'vitest';
import { changeTypeBasic } from './Obj';

it('renames the first occurrence only, overwrites, and leaves the descriptor', () => {
  const source = { meta: { type: 'PayMeta' }, pay_meta_pay_uuid: 'a1', pay_total: 5, tmp_note: 'kept' };
  const target = { meta: { type: 'BillMeta' }, bill_total: 0 };
  expect(changeTypeBasic(source, target, 'pay', 'bill')).toBe(target);
  expect(target).toEqual({ meta: { type: 'BillMeta' }, bill_meta_pay_uuid: 'a1', bill_total: 5, tmp_note: 'kept' });
});
