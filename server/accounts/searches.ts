/*
 * Turns typed text into a query for people and gives each match as a composite. `PatientSearch`
 * makes a criterion of each text field and `AccountSearch` a single one over many columns. Both
 * hand a `Search` to `find`, which reads one page of matching ids and then builds the composites.
 * `AccountFull` searches nothing and gives the composites of one account.
 */
import type { Id } from '../../src/models';
import type { Composite } from '../../src/models/accounts/account';
import { atLocation } from '../frame/conditions';
import { type Context, type Feature, onGet } from '../frame/feature';
import { readPage } from '../frame/paging';
import { CLAIM } from '../membership/memberships';
import { ACCOUNT_CODE, accountIdOf } from './accounts';
import { compositeOf, compositesOf } from './composites';

/**
 * The limit holds for each criterion, as every word adds a condition and a parameter to the query.
 */
const MAX_WORDS = 10;

/**
 * `concat_ws` skips nulls, where `||` would make the whole name null for want of a middle name.
 */
const NAME = "concat_ws(' ', person_first_name, person_middle_names, person_last_name)";
/**
 * The spaces keep a word from matching across two columns, since a typed word never holds one.
 */
const ANYTHING = `concat_ws(' ', ${ACCOUNT_CODE}, account_file_ref, ${NAME}, person_id_number, medical_scheme_membership_code)`;

/** Each word that was typed must be a part of the text that the SQL gives. */
type Criterion = [sql: string, typed: string | undefined];

interface Search {
  criteria: Criterion[];
  /** Accounts with just this reference, or else this code, come first. */
  reference?: string;
  locationId?: Id;
  /**
   * Leaves out people without a row in `scheme_dependents`.
   */
  coveredOnly?: boolean;
  offset?: number;
}

/** Finds people, each as a composite of their account, be it active or not. */
export const accountSearches: Feature = {
  handlers: [
    onGet('AccountFull', 'edition', (query, context) => ({
      account_full_res: compositesOf(context.db, accountIdOf(query.account_full_account_uuid, context)),
    })),

    onGet('PatientSearch', 'edition', (query, context) => {
      const reference = query.patient_search_account_uuid;
      const criteria: Criterion[] = [
        // The picker has one input, and sends whatever is typed as the reference.
        [reference?.includes('@') ? 'account_uuid' : `${ACCOUNT_CODE} || ' ' || ${NAME}`, reference],
        ['account_file_ref', query.patient_search_account_file_ref],
        ['person_last_name', query.patient_search_person_last_name],
        [NAME, query.patient_search_person_full_name],
        ['person_id_number', query.patient_search_person_id_number],
        ['medical_scheme_membership_code', query.patient_search_dependent_membership_code],
      ];
      const { patient_search_location_id: locationId, patient_search_current_ctx: offset } = query;
      return { ...query, patient_search_results: find({ criteria, reference, locationId, offset }, context) };
    }),

    onGet('AccountSearch', 'edition', (query, context) => {
      const search: Search = {
        criteria: [[ANYTHING, query.account_search_criteria]],
        reference: query.account_search_criteria,
        locationId: query.account_search_location_id,
        coveredOnly: query.account_search_type_id === CLAIM,
        offset: query.account_search_current_ctx,
      };
      return { account_search_results: find(search, context) };
    }),
  ],
};

function find({ criteria, reference = '', locationId, coveredOnly, offset }: Search, context: Context): Composite[] {
  const { db, practiceId } = context;
  // 'nokuthula ndlovu' becomes two parts with the same SQL, so a middle name in between does no
  // harm. A blank or absent field gives no part, and does not narrow the search.
  const parts = criteria.flatMap(([sql, typed]) =>
    (typed?.match(/\S+/g) ?? []).slice(0, MAX_WORDS).map((word) => ({ sql, word })),
  );
  // The words fill the `?` marks by position, so the conditions and the last arguments must both
  // follow the order of `parts`. `toLowerCase` does for the words what `lower_all` does for the
  // columns. The left joins keep people without a membership or cover. The sorting ends in ids,
  // which settles ties the same way on every page.
  const places = readPage<{ account_id: number; person_id: number }>(
    db,
    `SELECT account_id, person_id FROM accounts JOIN account_dependents USING (account_id) JOIN persons USING (person_id)
      LEFT JOIN memberships USING (account_id) LEFT JOIN scheme_dependents USING (person_id)
    WHERE accounts.practice_id = @practiceId AND NOT account_removed AND ${atLocation({ locationId })}
      ${coveredOnly ? 'AND medical_scheme_dependent_id IS NOT NULL' : ''}
      ${parts.map(({ sql }) => `AND instr(lower_all(${sql}), ?)`).join(' ')}
    ORDER BY account_uuid = @reference DESC, lower(${ACCOUNT_CODE}) = lower(@reference) DESC, ${ACCOUNT_CODE}, account_id, account_dependent_id`,
    offset,
    { practiceId, locationId, reference: reference.trim() },
    ...parts.map(({ word }) => word.toLowerCase()),
  );
  // A place for which `compositeOf` gives nothing is dropped and leaves no gap.
  return places.flatMap((place) => compositeOf(db, place) ?? []);
}
