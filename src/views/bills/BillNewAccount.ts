/*
 * Sets up the shared wizard page for bills to private accounts.
 */
import { wizardPage } from './wizardPage';

export const BillNewAccount = wizardPage({
  name: 'BillNewAccount',
  repeat: 'BillNewAccount.handleDoBillRepeatUi',
  submit: '%stringz_billnew_publishbill%',
});
