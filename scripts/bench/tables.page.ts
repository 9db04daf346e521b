import { drawList, fill } from '../../src/utils/Draw';
import { bindStringsToUi } from '../../src/utils/Stringz';
import { binderOf } from '../../src/utils/Viewmodel';
import { List } from '../../src/views/core/List';
import { type Column, headingRow, row } from '../../src/views/core/parts';
import { time, timeWithLayout } from './stopwatch.page';

const columns: Column[] = [
  { label: '%stringz_app_date%', value: '%tmp_date%' },
  { label: '%stringz_patient_patient%', value: '%bill_first_name% %bill_last_name%', kind: 'main' },
  { label: '%stringz_account_account%', value: '%bill_account_number%' },
  { label: '%stringz_app_status%', value: '%tmp_bill_claim_status%' },
  { label: '%stringz_bill_total%', value: '%tmp_total%', kind: 'number' },
  { label: '%stringz_outstanding_outstanding%', value: '%tmp_outstanding%', kind: 'number' },
];
const headings = headingRow(columns);
const item = row(columns, { click: 'BillList.handleDoSelectBillList', args: ['%bill_id%'], tip: '%stringz_btn_open%' });

const bill = (id: number) => ({
  bill_id: id,
  bill_first_name: 'Thandeka',
  bill_last_name: `O'Neill-Dlamini ${id}`,
  bill_account_number: `ACC${10_000 + id}`,
  bill_active: true,
  bill_note: null,
  bill_practice: { practice_id: 1, practice_name: 'Parkview Family Practice' },
  tmp_date: `2024-03-${10 + (id % 20)}`,
  tmp_bill_claim_status: '<span class="color-orange">Submitted</span>',
  tmp_total: `R${id * 7}.50`,
  tmp_outstanding: `R${id * 3}.25`,
});

const arrived = <T>(value: T): T => JSON.parse(JSON.stringify(value));

/** Over all runs, the time of `drawList` in per cent of the time that the browser needs for the finished markup. */
export async function compareTables(count: number, runs: number, withLayout: boolean): Promise<number[]> {
  const el = document.createElement('div');
  document.getElementById('app')?.replaceChildren(el);
  const timeAfresh = (work: () => void) => {
    el.replaceChildren();
    return (withLayout ? timeWithLayout : time)(work);
  };
  const totals = { bare: 0, drawn: 0 };
  for (let run = 0; run < runs; run++) {
    // Through JSON, as rows and texts come from the server: a text that is still in pieces would be joined on the clock.
    const rows: object[] = arrived(Array.from({ length: count }, (_, index) => bill(run * count + index)));
    const items = headings + rows.map(binderOf(item)).join('');
    const markup = arrived(bindStringsToUi(fill(List.list, { 'list-items': items })));
    const insert = () => {
      el.innerHTML = markup;
    };
    const drawRows = () => drawList(el, { rows, item, headings });
    // By lot: in a fixed order, two equal insertions differed by up to a quarter.
    const texts = [];
    for (const work of Math.random() < 0.5 ? [insert, drawRows] : [drawRows, insert]) {
      totals[work === insert ? 'bare' : 'drawn'] += await timeAfresh(work);
      texts.push(el.textContent);
    }
    if (texts[0] !== texts[1] || /%\w+%/.test(el.innerHTML)) throw new Error('the table was not drawn');
  }
  return [(100 * totals.drawn) / totals.bare];
}
