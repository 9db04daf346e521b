/** The login names of the demonstration users. All but the last work at the general practice. */
export const demoLogins = {
  /** The practice administrator, with every privilege. */
  admin: '0142857',
  /** The front desk: patients, bills, payments and the calendar; no clinical records and few reports. */
  reception: '0142857-2',
  /** No privilege, and no person recorded. */
  noPrivileges: '0142857-3',
  /** Has the top permission flag and every privilege, but does not administer the practice. */
  top: '0142857-9',
  /** The administrator of the dental practice. */
  otherPractice: '0541236',
} as const;

export type DemoRole = keyof typeof demoLogins;
