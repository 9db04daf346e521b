import type { Callback, Data, Rec } from '../../models';
import { Controller, controller, orReport, Store, staysHere, underOverlay, unlessGoneOn, utils } from '../../utils';

type Members = Data<'Session'>;

type SessionUser = NonNullable<Members['session_user']>;
/** The logged-in practice. */
export type SessionEmployer = NonNullable<Data<'Employee'>['employee_employer']>;

/** Stands for the login begun last, whose session the late validation of an earlier one must not end. */
let currentLogin = {};

function abandonLogin(reason: string): void {
  utils.error.setViewError(reason);
  Store.killSession();
}

/** Builds, reads and confirms the session. It lives in the tab's storage, so reading it answers at once. */
export class Session extends Controller {
  /** Completes a login with the user's practice and privileges. On a failure `cb` is not called. */
  handleInitSession(user: Rec<'User'>, cb: (session: Rec<'Session'> | null) => void): void {
    currentLogin = {};
    const done = underOverlay<Rec<'Session'>>((error, session) => (error ? abandonLogin(error) : cb(session)));
    controller('Employee').getEmployee(
      Store.Employee({ employee_user_id: user.user_id }),
      unlessGoneOn((error, employee) => {
        if (!employee?.employee_employer) done(error ?? '%stringz_err_noemployerlinkedtoaccount%', null);
        else this.storeWithPrivileges(user, employee, done);
      }),
    );
  }

  private storeWithPrivileges(user: Rec<'User'>, employee: Rec<'Employee'>, cb: Callback<Rec<'Session'>>): void {
    controller('UserPrivilege').getUserPrivilege(
      Store.UserPrivilege({ user_privilege_user_id: user.user_id }),
      unlessGoneOn((error, answer) => {
        if (error) return cb(error, null);
        const session_user = { ...user, user_password: undefined, user_privilege: answer?.user_privilege_privilege };
        this.setSession(Store.Session({ session_user, session_employee: employee }), cb);
      }),
    );
  }

  isSessionValid(cb: (valid: boolean) => void): void {
    const user = this.getUser();
    const privileges = user?.user_privilege ?? [];
    cb(!!user?.user_id && Array.isArray(privileges) && privileges.every(Boolean));
  }

  /**
   * Has the server confirm the session. If it does not, the next screen change leads to the login. A lost answer says
   * nothing of the session, which by then may be needed to save what its user has begun.
   */
  validateSession(): void {
    const session = Store.Session(this.stored());
    session.meta.persist = 'remote';
    const login = currentLogin;
    const isHere = staysHere();
    this.setSession(session, (error, answer) => {
      const isOver = !answer && (Store.endOf(error) !== 'unknown' || isHere());
      if (login === currentLogin && isOver) Store.killSession();
    });
  }

  override getUser = (): SessionUser | undefined => this.stored()?.session_user;

  /** The server may give the practice's name and numbers in its `employer_practice` alone. */
  override getEmployer = (): SessionEmployer | undefined => {
    const employer = this.stored()?.session_employee?.employee_employer;
    if (!employer) return undefined;
    const told = utils.obj.changeTypeBasic(employer.employer_practice, {}, 'practice', 'employer_practice');
    const given = Object.entries(employer).filter(([name, value]) => value !== '' || !(name in told));
    return Object.assign(told, Object.fromEntries(given));
  };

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

  /** Writes what a screen has loaded of the practice into the session. */
  updateEmployer(changes: SessionEmployer): void {
    const employee = this.stored()?.session_employee;
    if (!employee) return;
    const sessionData = { ...employee, employee_employer: { ...employee.employee_employer, ...changes } };
    this.setCurrentSession({ sessionProperty: 'session_employee', sessionData });
  }

  private stored(): Rec<'Session'> | null {
    let stored: Rec<'Session'> | null = null;
    this.getSession(Store.Session(), (_error, session) => {
      stored = session;
    });
    return stored;
  }
}
