/*
 * Merges the record declarations of every area into one table, from which both the runtime models
 * and their compile-time types are derived. A type spread into `declarations` thereby gets its
 * entry in `models` and its name in `TypeName`, and `Rec` and `Data` can then be asked for it by
 * that name.
 */
import { account } from './accounts/account';
import { accountDependants } from './accounts/dependants';
import { employers } from './accounts/employers';
import { quotes } from './accounts/quotes';
import { accounts } from './accounts/records';
import { accountTabs } from './accounts/tabs';
import { bills } from './bills/records';
import { billTemplates } from './bills/templates';
import { appointments } from './calendar/appointments';
import { calendar } from './calendar/records';
import { claims } from './claims/records';
import { claimsTracker } from './claims/tracker';
import { healthRecord } from './clinical/healthRecord';
import { scripts } from './clinical/scripts';
import { codes } from './codes/records';
import { billingSettings } from './codes/settings';
import { core } from './core/records';
import type { Values } from './fields';
import { familyCheck } from './membership/familyCheck';
import { membership } from './membership/records';
import { payments } from './payments/records';
import { storedPayments } from './payments/stored';
import { practice } from './practice/records';
import { defineRecordTypes } from './record';
import { batchedReports } from './reports/batched';
import { bookReports } from './reports/books';
import { papers } from './reports/papers';
import { performance } from './reports/performance';
import { shell } from './shell/records';

export type { Id } from './fields';
export type { Callback } from './record';

/**
 * The names share one flat space: if two groups declare the same one, the later spread silently
 * replaces the earlier. The names given to `setsState`, such as 'TarrifAdjustmentNew', are plain
 * strings, so the compiler does not notice when a type is renamed here but not there. Leave the
 * table without a wide annotation such as `Record<string, Declaration>`, which would reduce
 * `TypeName` to `string` and lose the fields that `Data` reads.
 */
export const declarations = {
  ...core,
  ...shell,
  ...practice,
  ...batchedReports,
  ...bookReports,
  ...accounts,
  ...account,
  ...accountDependants,
  ...membership,
  ...familyCheck,
  ...employers,
  ...accountTabs,
  ...codes,
  ...bills,
  ...billTemplates,
  ...quotes,
  ...papers,
  ...performance,
  ...billingSettings,
  ...claims,
  ...claimsTracker,
  ...payments,
  ...storedPayments,
  ...healthRecord,
  ...scripts,
  ...calendar,
  ...appointments,
};

export const models = defineRecordTypes(declarations);

export type TypeName = keyof typeof declarations;

/** A record, with its descriptor, `get` and `set`: `Rec<'Memo'>`. */
export type Rec<N extends TypeName> = ReturnType<(typeof models)[N]>;

/** The fields alone, as the rows of an answer carry them: `Data<'Memo'>`. */
export type Data<N extends TypeName> = Values<(typeof declarations)[N]>;

/** Sent in a practice-id field. It only fills the field: the server takes the practice from the session. */
export const SESSION_PRACTICE = 'session';
