/*
 * Pins down what is told, posted and kept of a bill before it leaves. The cases start from one
 * bill that passes every check and change a few of its fields, so a result can be traced to the
 * change. The clock stands on the day of that bill, so its date is just not in the future.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { utils } from '../../utils';
import { type BillData, withKinds } from './billInProgress';
import { type BillChecks, draftOf, prepared, problemWith } from './submission';

const line = (value: number | string, more = {}) => ({ bill_item_retail: 100, bill_item_value: value, ...more });
/**
 * Replaces the whole header, not the date alone, since the test spreads these fields over the
 * bill.
 */
const dated = (bill_meta_dos: string): BillData => ({ bill_new_bill_meta: { bill_meta_dos } });

const bill: BillData = {
  bill_new_type: { bill_type_id: 1 },
  bill_new_bill_meta: { bill_meta_dos: '2026-03-05', bill_meta_is_acute: true },
  bill_new_diagnosis: [{ diagnosis_id: 1 }],
  bill_new_procedure: [line(100)],
};

// Just after local midnight, when east of Greenwich the day has not begun in UTC.
beforeEach(() => void vi.useFakeTimers({ now: new Date(2026, 2, 5, 0, 10) }));

// Rows with two faults pin the order of the checks. A future day is told before a missing
// location, but an unreadable one after it. With `skipZero` the claim's own check of the future is
// passed over, and the later one for any bill still catches the day.
test.each<[BillData, BillChecks, string | undefined]>([
  [{}, {}, undefined],
  [{ bill_new_diagnosis: [], bill_new_procedure: [] }, {}, 'ICD10 diagnosis is required.'],
  [{ bill_new_procedure: [] }, {}, 'Bill items are required.'],
  [{ bill_new_procedure: [line('0.00')] }, {}, 'Claim cannot be of a zero total value.'],
  [{ bill_new_material: [line('0.00')] }, {}, 'Claim Item cannot be of a zero value.'],
  [withKinds({ ...bill, bill_new_material: [line('0.00')] }), {}, 'Claim Item cannot be of a zero value.'],
  [{ bill_new_material: [line('0.00')] }, { skipZero: true }, undefined],
  [dated('2026-03-06'), { lacksLocation: true }, 'Claim Cannot Have Future DOS.'],
  [dated('2026-03-06'), { skipZero: true }, 'Date cannot be in the future.'],
  [dated('2026-02-30'), { lacksLocation: true }, 'Invalid Input, Location Required.'],
  [dated('2026-02-30'), {}, 'Invalid input, date required.'],
  [dated(''), {}, 'Invalid input, date required.'],
  [dated('2026-03-04 10:00'), {}, 'Invalid input, date required.'],
  [dated('0026-03-04'), {}, 'Invalid input, date required.'],
  [dated('04-03-2026'), {}, 'Invalid input, date required.'],
])('the first problem of a bill is told (%#)', (fields, checks, text) => {
  expect(utils.stringz.get(problemWith({ ...bill, ...fields }, checks) ?? '')).toBe(text);
});

test('a stored bill is posted by its kinds, with fresh totals and without its earlier confirmation', () => {
  const stored = withKinds({
    ...bill,
    bill_new_bill: { bill_uuid: 'b1', bill_total: '999' },
    bill_new_duplicate: 'true',
    bill_new_procedure: [line('100', { bill_item_display: '   ', bill_item_modifier: { modifier_0019: 'false' } })],
    bill_new_medicine: [line('1.53', { bill_item_qty: '15', bill_item_is_acute: 'false' })],
  });
  const request = prepared(stored);
  // 100 for the procedure and 15 x 1.53 = 22.95 for the medicine make 122.95. The old total of 999
  // must be gone, or `toEqual` fails.
  expect(request.bill_new_bill).toEqual({ bill_uuid: 'b1', bill_scheme_liable: '122.95', bill_patient_liable: '0.00' });
  expect(request.bill_new_bill_meta?.bill_meta_is_acute).toBe(false);
  expect(request.bill_new_procedure?.[0]?.bill_item_display).toBeUndefined();
  expect(request.bill_new_duplicate).toBeUndefined();
  // Preparing the same bill twice must give two ids, as each request has its own.
  expect(request.bill_new_request_uuid).not.toBe(prepared(stored).bill_new_request_uuid);
});

test('a chronic medicine that was drawn before it was stored stays chronic', () => {
  const stored = withKinds({ ...bill, bill_new_medicine: [line(45, { bill_item_is_acute: '' })] });
  // The header of `bill` says acute, but `prepared` overwrites that with what `isChronic` finds.
  expect(prepared(stored)).toMatchObject({
    bill_new_bill_meta: { bill_meta_is_acute: false },
    bill_new_medicine: [{ bill_item_is_acute: false }],
  });
});

test('a draft under script zero has the retail prices, and the total to show', () => {
  // Script zero drops the typed 45 for the retail 100, so the total is 200.00 and not 145.00. The
  // total to show counts the procedure alone.
  const draft = draftOf({ ...bill, bill_new_script_zero: true, bill_new_medicine: [line(45)] });
  expect(draft.cache_new_blob).toMatchObject({
    bill_new_bill: { bill_total: '200.00' },
    bill_new_total_display: '100.00',
  });
});
