/*
 * Defines the notice for a failed print, which advises allowing popups and offers another try.
 */
import { notice } from './dialogs';
import { button, goBackButton } from './parts';

export const Print = {
  contentBlocked: notice('%stringz_print_failed%', '<p>%stringz_print_allowpopups%</p>', [
    button('%stringz_app_print%', { tip: '%stringz_btn_print%', click: 'Print.handleDoPrintUi' }),
    goBackButton('Print.handleDoGoBackUi'),
  ]),
};
