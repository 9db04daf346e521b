/*
 * Lists the practice's bill templates and hands the clicked one to the callback of whoever opened
 * the list. As pages arrive they are drawn and also collected in an array that the cache shares,
 * and a row carries the index of its template in that array. A click brings this index back, so
 * drawn positions and array must grow in step. The same paging object also serves the search for
 * one template by id.
 */
import { type Callback, type Rec, SESSION_PRACTICE } from '../../models';
import { find, findAll, markCurrent, parse } from '../../toolkit';
import { boundRows, Controller, drawList, everyPage, isSameId, Store, utils } from '../../utils';
import { revived } from '../../utils/workingCopy';
import { views } from '../../views';
import { diagnosisCodes } from '../codes/codeTexts';
import { findRow, type Pages } from '../core/freshEdit';
import { linesOfTemplate, type TemplateData } from './templates';

function displayOf(template: TemplateData, position: number): object {
  return {
    tmp_bill_template_array_index: position,
    tmp_bill_template_name: template.bill_template_name,
    tmp_bill_diagnosis: diagnosisCodes(template.bill_template_diagnosis) || '&nbsp;',
    tmp_bill_template_lines: linesOfTemplate(template)
      .map((line) => line.bill_item_name)
      .join(', '),
  };
}

interface Options {
  el: HTMLElement;
  /** Once all pages are there, with the number of templates. */
  onDone(total: number): void;
}

export class BillTemplateList extends Controller {
  cache: { billTemplate: TemplateData[]; cb?: (error: null, picked: TemplateData) => void } = { billTemplate: [] };

  /** Draws all of the practice's templates, each later page above those before it. */
  handleSetView({ el, onDone }: Options, cb: (error: null, picked: TemplateData) => void): void {
    const { listHeadingsTable: headings, listItemTable: item } = views.BillTemplateList;
    const billTemplate: TemplateData[] = [];
    // The cache and onPage share this one array. A second call makes a new one, so a page of an
    // earlier call cannot shift the new indexes.
    this.cache = { billTemplate, cb };
    el.replaceChildren();
    everyPage<Rec<'BillTemplateList'>, TemplateData>(el, {
      ...this.pages,
      onPage(page, offset) {
        // The length is read before the push below: with 20 templates held, a new page gets
        // positions 20, 21 and so on.
        const rows = page.map((template, i) => displayOf(template, billTemplate.length + i));
        billTemplate.push(...page.map((template) => revived('BillTemplate', template)));
        // The page at offset 0 brings the headings, which later pages need as the anchor for their
        // rows.
        if (!offset) return drawList(el, { rows, headings, item });
        find(el, '.row-heading').after(parse(utils.stringz.bindStringsToUi(boundRows(rows, item))));
      },
      onDone,
    });
  }

  /** The template as it stands now. */
  findBillTemplate({ bill_template_id: id }: TemplateData, cb: Callback<TemplateData>): void {
    // A search without a result passes that on and revives nothing.
    const revive: Callback<TemplateData> = (error, found) => cb(error, found && revived('BillTemplate', found));
    findRow(this.pages, ({ bill_template_id }) => isSameId(bill_template_id, id), revive);
  }

  handleDoSelectBillTemplateList(index: string, picked: Element): void {
    const template = this.cache.billTemplate[Number(index)];
    // An index that matches no held template is ignored.
    if (!template) return;
    markCurrent(findAll(picked.parentElement ?? picked, '[data-click]'), (row) => row === picked);
    this.cache.cb?.(null, template);
  }

  private readonly pages: Pages<Rec<'BillTemplateList'>, TemplateData> = {
    request: (bill_template_list_current_ctx, done) => {
      const query = { bill_template_list_practice_id: SESSION_PRACTICE, bill_template_list_current_ctx };
      this.getBillTemplateList(Store.BillTemplateList(query), done);
    },
    rowsOf: (answer) => answer.bill_template_list_result,
  };
}
