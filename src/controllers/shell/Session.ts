import type { Callback, Data, Rec } from '../../models';
import { Controller, controller, orReport, Store, utils } from '../../utils';

type Members = Data<'Session'>;

export type SessionUser = NonNullable<Members['session_user']>;
/** The logged-in practice. */
export type SessionEmployer = NonNullable<Data<'Employee'>['employee_employer']>;

function abandonLogin(reason: string): void {
  utils.error.setViewError(reason);
  Store.killSession();
}

/** Builds, reads and confirms the session. It lives in the tab's storage, so reading it answers at once. */
export class Session extends Controller {
  /** Completes a login with the user's practice and privileges. On a failure `cb` is not called. */
  handleInitSession(user: Rec<'User'>, cb: (session: Rec<'Session'> | null) => void): void {
    controller('Employee').getEmployee(Store.Employee({ employee_user_id: user.user_id }), (error, employee) => {
      if (error || !employee?.employee_employer) return abandonLogin('%stringz_err_noemployerlinkedtoaccount%');

      const query = Store.UserPrivilege({ user_privilege_user_id: user.user_id });
      controller('UserPrivilege').getUserPrivilege(query, (error, answer) => {
        if (error) return abandonLogin(error);
        const session_user = { ...user, user_password: undefined, user_privilege: answer?.user_privilege_privilege };
        this.setSession(Store.Session({ session_user, session_employee: employee }), orReport(cb));
      });
    });
  }

  isSessionValid(cb: (valid: boolean) => void): void {
    const user = this.getUser();
    const privileges = user?.user_privilege ?? [];
    cb(!!user?.user_id && Array.isArray(privileges) && privileges.every(Boolean));
  }

  /** Has the server confirm the session. If it does not, the next screen change leads to the login. */
  validateSession(): void {
    const session = Store.Session(this.stored());
    session.meta.persist = 'remote';
    this.setSession(session, (error, answer) => {
      if (error || !answer) Store.killSession();
    });
  }

  getUser(): SessionUser | undefined {
    return this.stored()?.session_user;
  }

  getEmployer(): SessionEmployer | undefined {
    return this.stored()?.session_employee?.employee_employer;
  }

  /** One member of the session, or the whole of it. */
  getCurrentSession<K extends keyof Members>(options: { sessionProperty: K }, cb: Callback<Members[K]>): void;
  getCurrentSession(options: Record<string, never> | null, cb: Callback<Rec<'Session'>>): void;
  getCurrentSession(options: { sessionProperty?: keyof Members } | null, cb: Callback<never>): void {
    const session = this.stored();
    cb(null, ((options?.sessionProperty ? session?.[options.sessionProperty] : session) ?? null) as never);
  }

  setCurrentSession<K extends keyof Members>(
    { sessionProperty, sessionData }: { sessionProperty: K; sessionData: Members[K] },
    cb?: (session: Rec<'Session'> | null) => void,
  ): void {
    const session = Store.Session({ ...this.stored(), [sessionProperty]: sessionData });
    this.setSession(
      session,
      orReport((stored) => cb?.(stored)),
    );
  }

  getSession(record: Rec<'Session'>, cb: Callback<Rec<'Session'>>): void {
    record.get(record, cb);
  }

  setSession(record: Rec<'Session'>, cb: Callback<Rec<'Session'>>): void {
    record.set(record, cb);
  }

  private stored(): Rec<'Session'> | null {
    let stored: Rec<'Session'> | null = null;
    this.getSession(
      Store.Session(),
      orReport((session) => {
        stored = session;
      }),
    );
    return stored;
  }
}
