/*
 * Submits the bill in progress as a private one through the shared wizard page, and can open the
 * repeat screen for its patient.
 */
import { billInProgress } from './billInProgress';
import { billTypePrivate, patientOf } from './payer';
import { WizardPage } from './wizard';

/** The wizard's page for a private bill. */
export class BillNewAccount extends WizardPage {
  protected readonly name = 'BillNewAccount';
  protected readonly type = billTypePrivate();

  handleDoBillNewAccountUi(): void {
    this.submit({ skipZero: true });
  }

  /**
   * Without a patient's person id, nothing opens.
   */
  handleDoBillRepeatUi(): void {
    const personId = patientOf(billInProgress().bill)?.person_id;
    if (personId) this.openRepeat('BillRepeat', { personId });
  }
}
