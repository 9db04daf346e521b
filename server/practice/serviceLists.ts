/*
 * Answers two paged lists for holders of the top permission. Neither statement filters by the
 * caller's practice, so the permission alone guards them. The SQL aliases are the field names of
 * the answer, and the rows go out as they are read.
 */
import { type Feature, onGet } from '../frame/feature';
import { readPage } from '../frame/paging';

/**
 * The id orders the log, so two logins within the same second still have a fixed order.
 */
const LOGINS = `SELECT practice_number AS login_log_practice_number, practice_name AS login_log_practice_name,
    address_province AS login_log_practice_region, login_log_timestamp
  FROM login_log JOIN practices USING (practice_id) ORDER BY login_log_id DESC`;

/**
 * The practice_id settles equal sign-up times. Without it, pages read by separate requests could
 * repeat or skip a practice.
 */
const EDITION_USERS = `SELECT practice_number AS Practice_number, practice_name AS Practice_name,
    practice_discipline_code AS Discipline, business_phone AS Bus_Number, cell_phone AS Cell_phone,
    email_address AS Email, address_province AS Region, signed_up AS user_qov_timestamp
  FROM practices ORDER BY signed_up DESC, practice_id DESC`;

/** The logins and the practices of the whole service, newest first. */
export const serviceLists: Feature = {
  handlers: [
    onGet('LoginLogList', 'topPermission', (query, { db }) => ({
      login_log_list_results: readPage(db, LOGINS, query.login_log_list_current_ctx),
    })),
    onGet('UserQovList', 'topPermission', (query, { db }) => ({
      user_qov_list_results: readPage(db, EDITION_USERS, query.user_qov_list_current_ctx),
    })),
  ],
};
