import { bills } from '../bills/bills';
import { drafts } from '../bills/drafts';
import { type Feature, onGet } from '../frame/feature';
import { Refusal } from '../frame/http';

const SCHEME_BILLS = `bills LEFT JOIN claims USING (bill_id)
  WHERE practice_id = ? AND bill_type_name <> 'account' AND bill_active AND NOT bill_archive`;

const BILL_DRAFTS = `drafts WHERE practice_id = ? AND cache_type = 'bill' AND cache_active`;

const has = (list: string) => `ifnull(json_array_length(cache_blob, '$.bill_new_${list}'), 0) > 0`;
const CAN_BE_SENT = `(${has('diagnosis')} AND (${has('procedure')} OR ${has('medicine')}))`;

/** The rows that each type word counts. A claim that was only partly rejected is not a rejected one. */
const ROWS = new Map([
  ['responsepending', `${SCHEME_BILLS} AND claim_id IS NULL`],
  ['incomplete', `${BILL_DRAFTS} AND NOT ${CAN_BE_SENT}`],
  ['sendlater', `${BILL_DRAFTS} AND ${CAN_BE_SENT}`],
  ['rejected', `${SCHEME_BILLS} AND Claim_result GLOB '*Rej*' AND Claim_result NOT GLOB '*Part*'`],
]);

/** How many of the practice's claims wait for someone. */
export const attention: Feature = {
  needs: [bills, drafts],
  handlers: [
    onGet('PracticeRequiresAttention', 'edition', (query, { db, practiceId }) => {
      const rows = ROWS.get(query.practice_requires_attention_type ?? '');
      if (!rows) throw new Refusal(400, `The type must be one of: ${[...ROWS.keys()].join(', ')}.`);
      const count = db.prepare<[number], number>(`SELECT count(*) FROM ${rows}`).pluck().get(practiceId);
      return { ...query, practice_requires_attention_result: count };
    }),
  ],
};
