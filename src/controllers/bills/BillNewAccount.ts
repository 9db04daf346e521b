import { billTypePrivate } from './payer';
import { WizardPage } from './wizard';

/** The wizard's page for a private bill. */
export class BillNewAccount extends WizardPage {
  protected readonly name = 'BillNewAccount';
  protected readonly type = billTypePrivate();

  handleDoBillNewAccountUi(): void {
    this.submit({ skipZero: true });
  }
}
