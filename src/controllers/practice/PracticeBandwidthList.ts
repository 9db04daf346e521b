/*
 * Loads the usage rows of a date range page by page and draws them as one table. handleSetView
 * gives everyPage the request for an offset and the way to an answer's rows; each page then joins
 * received, is sorted with those before it, and is drawn by setViewTable. The caller hears of a
 * page after it is drawn, and at the end of success, an empty range or a failure.
 */
import type { Data, Rec } from '../../models';
import { Controller, drawList, escapeText, everyPage, Store, stripe, underOverlay, utils } from '../../utils';
import { views } from '../../views';

type Page = Rec<'PracticeBandwidthList'>;
type Usage = NonNullable<Data<'PracticeBandwidthList'>['practice_bandwidth_list_result']>[number];

/** Called after each page, and then with "done". The error is a text, or the empty list for a range without rows. */
type UsageCallback = (error: string | never[] | null, result: Page | null, action?: 'done') => void;

const bytes = (count: number | undefined) => utils.file.formatBytes(count, 2);

/**
 * This and traffic build markup with a line break in it, so the counts are escaped here: one that
 * arrives with angle brackets is shown as plain text. The defaults stand in for undefined, not for
 * null.
 */
const documents = (count = 0, size = 0) => `amt : ${escapeText(count)}<br>size : ${bytes(size)}`;
const traffic = (count = 0, size = 0) => `req : ${escapeText(count)}<br>data : ${bytes(size)}`;

/**
 * The last figure adds the score and the document bytes. Number comes first because either may
 * arrive as text: "1024" and "512" would otherwise join to "1024512" instead of making 1536.
 */
function displayRow(usage: Usage, position: number): object {
  const { practice_bandwidth_total_score: score, practice_bandwidth_total_documents_data: documentBytes } = usage;
  return {
    tmp_class: stripe(position),
    tmp_practice_bandwidth_practice_id: usage.practice_bandwidth_practice_id,
    tmp_practice_bandwidth_practice_number: usage.practice_bandwidth_practice_number,
    tmp_practice_bandwidth_practice_name: usage.practice_bandwidth_practice_name,
    tmp_practice_bandwidth_total_bills: usage.practice_bandwidth_total_bills,
    tmp_practice_bandwidth_total_claims: usage.practice_bandwidth_total_claims,
    tmp_practice_bandwidth_total_accounts: usage.practice_bandwidth_total_accounts,
    tmp_practice_bandwidth_total_patients: usage.practice_bandwidth_total_patients,
    tmp_practice_bandwidth_total_documents: documents(usage.practice_bandwidth_total_documents, documentBytes),
    tmp_practice_bandwidth_total_http_get: traffic(
      usage.practice_bandwidth_total_http_get,
      usage.practice_bandwidth_total_http_get_data,
    ),
    tmp_practice_bandwidth_total_http_post: traffic(
      usage.practice_bandwidth_total_http_post,
      usage.practice_bandwidth_total_http_post_data,
    ),
    tmp_practice_bandwidth_total_bandwidth: bytes(Number(score ?? 0) + Number(documentBytes ?? 0)),
  };
}

/** The table of the usage report: the highest score first, sorted anew with every page. */
export class PracticeBandwidthList extends Controller {
  /** The loading overlay covers the page until the first answer is there. */
  handleSetView(
    { el, practiceBandwidthList: query }: { el: HTMLElement; practiceBandwidthList: Page },
    cb: UsageCallback,
  ): void {
    const received: Usage[] = [];
    everyPage<Page, Usage>(el, {
      request: (offset, answered) => {
        const page = Store.PracticeBandwidthList({ ...query, practice_bandwidth_list_current_ctx: offset });
        // Offset 0 is falsy, so the first request alone goes under the overlay; later ones leave
        // the rows drawn so far in view.
        this.getPracticeBandwidthList(page, offset ? answered : underOverlay(answered));
      },
      rowsOf: (answer) => answer.practice_bandwidth_list_result,
      onPage: (rows, _offset, answer) => {
        received.push(...rows);
        // A copy: sorting the sorted rows again would turn equal scores round with every page.
        const sorted = utils.sort.sortData([...received], 'practice_bandwidth_total_score', true);
        // The table is drawn from the full list, since a later row may belong at the top and the
        // stripes go by position.
        this.setViewTable({ el, practiceBandwidthListResults: sorted });
        cb(null, answer);
      },
      // A total of 10 answers "done" with the query as result; a total of 0 answers an empty array
      // without "done", which PracticeBandwidth tells from an error text by Array.isArray.
      onDone: (total) => (total ? cb(null, query, 'done') : cb([], null)),
      onFailure: (error) => cb(error, null),
    });
  }

  setViewTable({ el, practiceBandwidthListResults }: { el: HTMLElement; practiceBandwidthListResults: Usage[] }): void {
    const { listItemTable: item, listHeadingsTable: headings } = views.PracticeBandwidthList;
    drawList(el, { rows: practiceBandwidthListResults.map(displayRow), item, headings });
  }
}
