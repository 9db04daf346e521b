import type { Values } from '../fields';
import type { Privilege } from './users';

export type PrivilegeAction = 'VIEW' | 'ADD' | 'EDIT' | 'DO' | 'DELETE';

/** The names whose VIEW needs a grant of its own. */
export const controllersToCheckView: readonly string[] = [
  'Dashboard',
  'ClaimsTracker',
  'PracticePerformance',
  'DashboardZephraOnline',
  'EdiLog',
  'PracticeCalendar',
  'ReportDaySummaryClaim',
  'ReportDaySummaryPayment',
  'ReportAgeAnalysis',
  'ReportTransactionAge',
  'ReportDailyAuditTrail',
  'ReportTransaction',
  'ReportFinancialStatus',
  'ReportClaimsStatement',
  'ReportClaimsSickNote',
  'ReportTransactionMonth',
  'ReportUserLog',
  'ReportScript',
  'JournalLog',
  'PaymentLog',
  'AccountElectronicHealthRecord',
  'Template',
  'AccountScript',
  'AccountSms',
  'FinancialMovement',
  'ReportInvoice',
  'ReportQuote',
];

/** The one rule of client and server. An empty list still opens the unguarded screens; no list at all opens nothing. */
export function isGranted(
  privileges: readonly Values<typeof Privilege>[] | null | undefined,
  name: string,
  action: PrivilegeAction,
): boolean {
  if (!privileges) return false;
  if (action === 'VIEW' && !controllersToCheckView.includes(name)) return true;
  return privileges.some((held) => held.privilege_name === name && held.privilege_action === action);
}
