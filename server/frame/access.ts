import type { Data } from '../../src/models';
import { isGranted, type PrivilegeAction } from '../../src/models/shell/privileges';
import { Refusal } from './http';

/** Who is calling, as the database has it now: a withdrawn privilege is refused without waiting for a new login. */
export interface User {
  id: number;
  practiceId: number;
  /** Tells this login from the user's others. */
  sessionId: number;
  isPracticeAdmin: boolean;
  hasTopPermission: boolean;
  privileges: Data<'Privilege'>[];
}

type Pair = readonly [name: string, action: PrivilegeAction];

const DASHBOARD = 'Dashboard';
const EDITION = 'DashboardZephraOnline';

/** The guarded screen through which the client comes to where a privilege is used. For all others it is the edition. */
const REACHED_THROUGH: Record<string, string> = {
  [`${EDITION} VIEW`]: DASHBOARD,
  'ClaimsTracker VIEW': DASHBOARD,
  'PracticePerformance VIEW': DASHBOARD,
  'BulkSubmitClaim DO': 'EdiLog',
  'BillTemplate EDIT': 'Template',
  'BillTemplate DELETE': 'Template',
  'Payment EDIT': 'PaymentLog',
  'BulkSubmitPayment DO': 'PaymentLog',
  'JournalDelete DO': 'JournalLog',
  'ElectronicHealthRecord ADD': 'AccountElectronicHealthRecord',
  'ElectronicHealthRecord EDIT': 'AccountElectronicHealthRecord',
  'ElectronicHealthRecord DELETE': 'AccountElectronicHealthRecord',
  'ReportScript VIEW': 'AccountScript',
  'Appointment ADD': 'PracticeCalendar',
  'Appointment EDIT': 'PracticeCalendar',
};

/**
 * `login` alone is only for what builds and checks the session. Most screens need no right of their own: `dashboard`
 * leads to the settings, and `edition` to patients, bills and all daily work.
 */
export type Requirement = 'nothing' | 'login' | 'dashboard' | 'edition' | 'practiceAdmin' | 'topPermission' | Pair;

/**
 * Refuses a caller who falls short of the requirement, or of a screen on the way to it. A handler calls this itself
 * only when the record decides what is required.
 */
export function demand(user: User | undefined, requirement: Requirement): void {
  if (requirement === 'nothing') return;
  if (!user) throw new Refusal(401, 'You are not logged in.');
  if (requirement === 'login') return;
  if (requirement === 'practiceAdmin' && !user.isPracticeAdmin) {
    throw new Refusal(403, 'Only the practice administrator may do this.');
  }
  if (requirement === 'topPermission' && !user.hasTopPermission) {
    throw new Refusal(403, 'Only a user with the top permission may do this.');
  }
  if (typeof requirement !== 'string') demandPrivilege(user, requirement);
  else demandPrivilege(user, [requirement === 'edition' ? EDITION : DASHBOARD, 'VIEW']);
}

function demandPrivilege(user: User, [name, action]: Pair): void {
  const privilege = `${name} ${action}`;
  if (!isGranted(user.privileges, name, action)) {
    throw new Refusal(403, `Your account does not have the privilege ${privilege}.`);
  }
  if (name !== DASHBOARD) demandPrivilege(user, [REACHED_THROUGH[privilege] ?? EDITION, 'VIEW']);
}
