/*
 * Fills the capture screen with made-up lines and times how long the totals take to follow a
 * changed quantity. The screen must be open already, since this replaces only its codes. Filling
 * happens once, before the stopwatch; every run then changes the same input and checks the result.
 */
import { find, findAll } from '../../src/toolkit/dom';
import type { Controllers } from '../../src/utils';
import { timeWithLayout } from './stopwatch.page';

/** The page's own controllers: importing them would bundle a second set. */
const page = window as Window & typeof globalThis & Controllers;

const assisted = {
  modifier_0009: true,
  modifier_ass_doc_practice_number: '0123456',
  modifier_ass_doc_surname: 'Naidoo',
};

/**
 * The costs fall by one from line to line: 900.25 for the first, 851.25 for the fiftieth.
 */
const line = (rank: number) => ({
  bill_item_id: rank + 1,
  bill_item_code: String(3000 + rank),
  bill_item_name: `Procedure ${rank + 1}`,
  bill_item_cost: 900.25 - rank,
  bill_item_modifier: { ...assisted, modifier_0005: true, modifier_itt: rank },
});

/** On the open capture screen, at its heaviest: every line has two modifiers and a diagnosis select. */
export async function timeQuantityKey(lines: number, runs: number): Promise<number[]> {
  page.BillInfo.handleReplaceCodes({
    bill_new_diagnosis: ['J06.9', 'I10'].map((diagnosis_code, i) => ({ diagnosis_id: i + 1, diagnosis_code })),
    bill_new_procedure: Array.from({ length: lines }, (_, rank) => line(rank)),
  });
  const list = find(document, '#billinfo-invoiceitem');
  if (findAll(list, '.bill-item').length !== lines) throw new Error('the lines were not drawn');
  const qty = find<HTMLInputElement>(list, '#bill_item_qty');
  const totals = () => find(list, '.row-totals').textContent;
  qty.focus();

  const times = [];
  for (let run = 0; run < runs; run++) {
    const before = totals();
    // Runs enter 2, 3, 4 and so on. A repeated value would leave the totals as they were and fail
    // the check below.
    qty.value = String(run + 2);
    // Setting a value from a script fires no event, so it is sent by hand, and bubbles to reach
    // listeners further up.
    times.push(await timeWithLayout(() => qty.dispatchEvent(new Event('input', { bubbles: true }))));
    if (totals() === before) throw new Error('the totals did not follow');
    // Replacing the input during a redraw would drop the focus and interrupt someone typing.
    if (document.activeElement !== qty) throw new Error('the quantity lost the focus');
  }
  return times;
}
