/** The invoice and the quotation: papers of a bill that is not stored, and so has no number yet. */

import { type Callback, type Data, SESSION_PRACTICE } from '../../models';
import { find } from '../../toolkit';
import { controller, Store, utils } from '../../utils';
import { setPrintRegion } from '../../utils/Print';
import type { BillData } from '../bills/billInProgress';
import { atScriptZero } from '../bills/lineDisplay';
import { convertBillNewToBill, type StoredBill } from '../bills/storedBill';
import { datedLines, describeBillPatient, describeVisit, letterheadOf, TBA } from './billDetails';
import { drawPaper, paperAnswer } from './paper';

/** A priced bill in progress as its papers take it. */
export function billOnPaper(billNew: BillData): StoredBill {
  const { bill_new_procedure = [], bill_new_medicine = [], bill_new_material = [] } = billNew;
  const bill_item = [...bill_new_procedure, ...bill_new_medicine, ...bill_new_material];
  return { ...convertBillNewToBill(billNew), bill_item };
}

/** The lines at the amounts that the paper shows and sums. */
export const shownLines = ({ bill_item = [], bill_script_zero }: StoredBill) =>
  bill_script_zero ? bill_item.map(atScriptZero) : bill_item;

interface Foot {
  bankDetail: Data<'BankDetail'> | null;
  phones?: Data<'Phone'>[];
}

/** The paper can do without the patient's phone, but not without knowing whether there are banking details. */
function readFoot({ bill_account: account }: StoredBill, cb: Callback<Foot>): void {
  const query = Store.BankDetail({ bank_detail_practice_id: SESSION_PRACTICE });
  controller('BankDetail').getBankDetail(query, (error, bankDetail) => {
    if (error) cb(error, null);
    else if (!account?.account_uuid) cb(null, { bankDetail });
    else {
      controller('PhoneNew').getAccountEntries(account.account_uuid, (_, phones) =>
        cb(null, { bankDetail, phones: phones ?? undefined }),
      );
    }
  });
}

interface Layout {
  wrapper: string;
  content: string;
  contentTotals: string;
  fields?: object;
}

/** Draws the paper into the print region and gives that. */
export function drawUnstoredBill(bill: StoredBill, layout: Layout, onDrawn: (el: HTMLElement) => void): void {
  const draw = (foot: Foot) => {
    const el = setPrintRegion();
    const visit = describeVisit(bill.bill_meta, utils.datetime.today());
    drawPaper(el, {
      ...layout,
      ...foot,
      fields: { ...describeBillPatient(bill), ...visit, tmp_claim_number: TBA, ...layout.fields },
      practice: letterheadOf(bill, (doctor, own) => doctor.practice_number !== own.employer_practice?.practice_number),
    });
    const lines = datedLines(shownLines(bill), utils.datetime.setFriendlyslashy(bill.bill_meta?.bill_meta_dos));
    const list = controller('BillItemList');
    list.setViewListOutputDos(find(el, '#report-billitemlist'), lines, { diagnosis: bill.bill_diagnosis });
    list.setViewListTotalsDos(find(el, '#report-totals'), lines, layout.contentTotals);
    onDrawn(el);
  };
  setPrintRegion();
  readFoot(bill, paperAnswer(Boolean, draw));
}
