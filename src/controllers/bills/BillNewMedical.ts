/*
 * Submits the bill in progress as a claim through the wizard page that it extends, or opens the
 * repeat screen for its dependant. A confirmed duplicate goes straight to `postBill` instead.
 */
import { controller } from '../../utils';
import { postBill } from './billEndings';
import { billInProgress } from './billInProgress';
import { billTypeMedical } from './payer';
import { WizardPage } from './wizard';

/** The wizard's page for a claim. It also answers the duplicate question, on whichever screen that is asked. */
export class BillNewMedical extends WizardPage {
  protected readonly name = 'BillNewMedical';
  protected readonly type = billTypeMedical();

  handleDoBillNewMedicalUi(): void {
    this.submit();
  }

  handleDoSubmitClaimLaterUi(): void {
    this.handleSaveForLater();
  }

  /**
   * Opens even without a dependant; the id is then undefined.
   */
  handleDoClaimRepeatUi(): void {
    const dependant = billInProgress().bill.bill_new_medical_dependent;
    this.openRepeat('ClaimsRepeat', { medicalSchemeDependentId: dependant?.medical_scheme_dependent_id });
  }

  /**
   * The question is closed first, because closing after the post could remove a dialog that the
   * post had opened.
   */
  handleSetDuplicate(): void {
    this.handleRemoveUiDuplicate();
    postBill(billInProgress(), { confirmedDuplicate: true });
  }

  handleRemoveUiDuplicate(): void {
    controller('Lightbox').removeViewFullscreen();
  }
}
