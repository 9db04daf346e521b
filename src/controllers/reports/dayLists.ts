import type { ReportBill } from '../../models/reports/rows';
import { find, parse } from '../../toolkit';
import { bound } from '../../utils';
import type { BillDay } from './billDays';

/** Adds a section for each day. A section is filled before it is in the page. */
export function drawDays(
  el: HTMLElement,
  days: readonly BillDay[],
  listItem: string,
  drawBills: (list: HTMLElement, bills: ReportBill[]) => void,
): void {
  for (const [tmp_ctx_id, [tmp_ctx_date, bills]] of days.entries()) {
    const section = parse(bound(listItem, { tmp_ctx_id, tmp_ctx_date }));
    drawBills(find(section, '.report-list'), bills);
    el.append(section);
  }
}
