/** Beside the buttons that submit a bill: the day for which it goes out. The header's input may be out of sight. */
export const billDay = '<span class="bill-day">%stringz_bill_dos% <b></b></span>';
