/*
 * Reports, for a range of moments, what each practice made and how much data it moved. Every
 * figure is a subquery on the practice of the outer row, built as text from a few helpers, and one
 * object of totals gives the columns, their names and the filter. The handler checks the shape of
 * the range and has one page read with it.
 */
import { type Feature, onGet } from '../frame/feature';
import { Refusal } from '../frame/http';
import { readPage } from '../frame/paging';

/**
 * The shape that SQLite's datetime() returns, because the range is compared as text. A stored
 * 2020-03-31T23:59:59 becomes 2020-03-31 23:59:59 and so still falls within a range that ends at
 * that second.
 */
const MOMENT = /^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/;

/** A figure over the rows of the practice `p` that were made in the range. */
const within = (figure: string, tables: string, time: string) =>
  `(SELECT coalesce(${figure}, 0) FROM ${tables}
    WHERE practice_id = p.practice_id AND datetime(${time}) BETWEEN @start AND @end)`;

/**
 * Usage is kept by day, so the range is cut to dates: a start at noon on 1 March still counts all
 * of that day's traffic.
 */
const traffic = (column: string, method: string) =>
  `(SELECT coalesce(sum(${column}), 0) FROM usage
    WHERE practice_id = p.practice_id AND day BETWEEN date(@start) AND date(@end) AND method = '${method}')`;

/**
 * The keys become field names of the answer, so a new figure needs a field to match. Patients
 * count once each, however many accounts of the range list them.
 */
const totals = {
  bills: within('count(*)', 'bills', 'bill_timestamp'),
  claims: within('count(*)', 'claims JOIN bills USING (bill_id)', 'datetime_received'),
  accounts: within('count(*)', 'accounts', 'account_timestamp'),
  patients: within(
    'count(DISTINCT person_id)',
    'account_dependents JOIN accounts USING (account_id)',
    'account_timestamp',
  ),
  documents: within('count(*)', 'uploads JOIN accounts USING (account_id)', 'document_timestamp'),
  documents_data: within('sum(document_size)', 'uploads JOIN accounts USING (account_id)', 'document_timestamp'),
  http_get: traffic('requests', 'GET'),
  http_get_data: traffic('bytes', 'GET'),
  http_post: traffic('requests', 'POST'),
  http_post_data: traffic('bytes', 'POST'),
};

const field = (total: string) => `practice_bandwidth_total_${total}`;
/**
 * The aliases are made in an inner select, so that the outer one can add up the score and drop a
 * practice whose figures are all zero.
 */
const columns = Object.entries(totals).map(([total, sql]) => `${sql} AS ${field(total)}`);

// By id, because the scores move while the pages are read: reading them is traffic too.
const REPORT = `SELECT *, ${field('http_get_data')} + ${field('http_post_data')} AS ${field('score')}
  FROM (SELECT practice_id AS practice_bandwidth_practice_id, practice_number AS practice_bandwidth_practice_number,
    practice_name AS practice_bandwidth_practice_name, ${columns.join()} FROM practices p)
  WHERE ${Object.keys(totals).map(field).join(' OR ')} ORDER BY practice_bandwidth_practice_id`;

/** What each practice that was active in a range of days made, and how much data it moved. */
export const usageReport: Feature = {
  handlers: [
    onGet('PracticeBandwidthList', 'topPermission', (query, { db }) => {
      const { practice_bandwidth_list_start_date: start = '', practice_bandwidth_list_end_date: end = '' } = query;
      // A missing date has become an empty string, which fails the pattern and is refused too.
      if (!MOMENT.test(start) || !MOMENT.test(end)) {
        throw new Refusal(400, 'The range needs a start and an end, each a date with its time.');
      }
      const offset = query.practice_bandwidth_list_current_ctx;
      return { practice_bandwidth_list_result: readPage(db, REPORT, offset, { start, end }) };
    }),
  ],
};
