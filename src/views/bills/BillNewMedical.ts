/*
 * Sets up the shared wizard page for medical claims, adding scheme and membership details and a
 * second button that submits the claim later.
 */
import { button } from '../core/parts';
import { wizardPage } from './wizardPage';

export const BillNewMedical = wizardPage({
  name: 'BillNewMedical',
  cover: [
    ['%stringz_billnew_scheme%', '%tmp_scheme%'],
    ['%stringz_billnew_membership%', '%tmp_membership%'],
  ],
  submit: '%stringz_billnew_submitclaim%',
  repeat: 'BillNewMedical.handleDoClaimRepeatUi',
  more: button('%stringz_billnew_submitclaimlater%', {
    kind: 'secondary',
    click: 'BillNewMedical.handleDoSubmitClaimLaterUi',
  }),
});
