/*
 * Gives the payment's texts to deletionDialogs, which names the handlers after PayDelete.
 */
import { deletionDialogs } from './deletion';

export const PayDelete = deletionDialogs('PayDelete', {
  question: '%stringz_paydelete_youwanttodeletethispay%',
  caption: '%stringz_pay_deletepayment%',
  done: '%stringz_paydelete_paysuccessfullyremovedfrompatientaccount%',
});
