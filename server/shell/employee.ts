/*
 * Answers who employs the signed-in user, as one of the requests that make up a login. One joined
 * row of user and practice is read, then spread over the nested records that the client's model
 * expects.
 */
import type { Data } from '../../src/models';
import { Address, Email } from '../../src/models/accounts/records';
import { Practice } from '../../src/models/practice/records';
import { fromRow } from '../frame/database';
import { type Context, type Feature, onGet } from '../frame/feature';
import { demandOwnUser } from './users';

export const employee: Feature = {
  handlers: [
    onGet('Employee', 'login', ({ employee_user_id }, context) => {
      // Has to come before the lookup, which goes by the session's user and pays no heed to the id
      // asked for.
      demandOwnUser(employee_user_id, context);
      return { employee_user_id: context.user.id, employee_employer: employerOf(context) };
    }),
  ],
};

/**
 * Names just the columns read directly; the rest of the row reaches the answer through fromRow.
 */
interface EmployerRow {
  business_phone: string;
  cell_phone: string;
  app_permission_is_qov_admin: number;
}

/**
 * The inner join finds a row only if the user's practice exists, and the cast relies on that. The
 * same row then serves three models, Practice, Address and Email, each through its own fromRow
 * call.
 */
function employerOf({ db, user, practiceId }: Context): Data<'Employee'>['employee_employer'] {
  const row = db
    .prepare(
      'SELECT practices.*, app_permission_is_qov_admin FROM users JOIN practices USING (practice_id) WHERE user_id = ?',
    )
    .get(user.id) as EmployerRow;
  const practice = fromRow(Practice, row);
  // The practice is given twice, as a nested record and as flat fields, so a new practice field
  // may need adding in both forms. The doctor's surname changes its name on the way, to
  // employer_practice_last_name.
  return {
    employer_id: practiceId,
    employer_practice: practice,
    employer_practice_id: practiceId,
    employer_practice_name: practice.practice_name,
    employer_practice_number: practice.practice_number,
    employer_practice_hpcsa_number: practice.practice_hpcsa_number,
    employer_practice_active: practice.practice_active,
    employer_practice_doctor_title: practice.practice_doctor_title,
    employer_practice_doctor_initials: practice.practice_doctor_initials,
    employer_practice_last_name: practice.practice_doctor_last_name,
    employer_address: [
      {
        ...fromRow(Address, row),
        address_description: 'Physical',
        address_country: 'South Africa',
        address_active: true,
      },
    ],
    employer_phone: [
      { phone_description: 'Work', phone_number: row.business_phone, phone_active: true },
      { phone_description: 'Cell', phone_number: row.cell_phone, phone_active: true },
    ],
    employer_email: [{ ...fromRow(Email, row), email_description: 'Work', email_active: true }],
    employer_app_permission: {
      app_permission_is_qov_king: user.hasTopPermission,
      app_permission_is_qov_admin: Boolean(row.app_permission_is_qov_admin),
    },
  };
}
