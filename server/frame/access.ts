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

/** Most screens need no right of their own, only that of the dashboard which leads to them. */
const DASHBOARDS = {
  /** Leads to the settings, and to the edition. */
  dashboard: ['Dashboard', 'VIEW'],
  /** Leads to patients, bills and all daily work. */
  edition: ['DashboardZephraOnline', 'VIEW'],
} as const;

/** `login` alone is only for what builds and checks the session. */
export type Requirement = 'nothing' | 'login' | keyof typeof DASHBOARDS | 'practiceAdmin' | 'topPermission' | Pair;

/** Refuses a caller who falls short. A handler calls this itself only when the record decides what is required. */
export function demand(user: User | undefined, requirement: Requirement): void {
  if (requirement === 'nothing') return;
  if (!user) throw new Refusal(401, 'You are not logged in.');
  if (requirement === 'dashboard' || requirement === 'edition') return demand(user, DASHBOARDS[requirement]);
  if (requirement === 'practiceAdmin' && !user.isPracticeAdmin) {
    throw new Refusal(403, 'Only the practice administrator may do this.');
  }
  if (requirement === 'topPermission' && !user.hasTopPermission) {
    throw new Refusal(403, 'Only a user with the top permission may do this.');
  }
  if (typeof requirement !== 'string' && !isGranted(user.privileges, ...requirement)) {
    throw new Refusal(403, `Your account does not have the privilege ${requirement.join(' ')}.`);
  }
}
