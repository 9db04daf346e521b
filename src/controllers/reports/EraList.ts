/*
 * Draws remittance advices for a report: one method makes the rows, with the items of an advice
 * nested in its row, and the other makes the totals. Neither keeps the advices, so a caller hands
 * them to both.
 */
import { withoutLocation } from '../../models/accounts/reference';
import type { EraItem, EraRow } from '../../models/reports/rows';
import { boundRows, Controller, drawList, drawTotals } from '../../utils';
import { calculateEraTotals, money } from '../../utils/money';
import { views } from '../../views';

/** Names every member that a row binds, as a server may leave out those that are empty. */
const describeLine = (line: EraItem) => ({
  era_item_bill_id: line.era_item_bill_id,
  era_item_code: line.era_item_code,
  era_item_name: line.era_item_name,
  tmp_era_item_account_uuid: withoutLocation(line.era_item_account_uuid),
  tmp_era_item_total: money(line.era_item_total),
});

/** Remittance advices as a report's rows, which answer no clicks. */
export class EraList extends Controller {
  setViewListReportCustom(
    el: Element,
    advices: readonly EraRow[],
    item: string,
    headings: string,
    inner: string,
  ): void {
    // Several accounts or bills share one cell, separated by commas. An advice without `era_item`
    // gets no inner list, and its items are bound first because the finished markup becomes a
    // single value of the outer row.
    const rows = advices.map((advice) => ({
      tmp_era_uuid: advice.era_uuid,
      tmp_era_account_uuid: advice.era_account_uuid?.map(withoutLocation).join(', '),
      tmp_era_bill_uuid: advice.era_bill_uuid?.join(', '),
      tmp_era_medical_scheme_admin_name: advice.era_medical_scheme_admin,
      tmp_era_total: money(advice.era_total),
      tmp_era_item: advice.era_item && boundRows(advice.era_item.map(describeLine), inner, views.List.list),
    }));
    drawList(el, { rows, item, headings });
  }

  setViewListReportTotals(el: Element, advices: readonly EraRow[]): void {
    // The totals are added up from the raw amounts; `money` formats only the result.
    const { era_total, era_total_items } = calculateEraTotals({}, 'era', advices);
    const totals = { tmp_total_items: era_total_items, tmp_total_total: money(era_total) };
    drawTotals(el, views.EraList.listItemReportTotal, totals);
  }
}
