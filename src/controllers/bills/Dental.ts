import type { Data } from '../../models';
import { isDentalDiscipline } from '../../models/practice/disciplines';
import { Controller, controller, newController, Store } from '../../utils';
import { AskingCodes } from '../codes/askingCodes';
import type { Line, LinedBill } from './lines';

/** Sends a dentist's newly picked procedures through the tooth dialog, where their codes need that. */
export class Dental extends Controller {
  private inclusion?: AskingCodes<Data<'DentalInclusion'>>;

  isUserDentist(cb: (isDentist: boolean) => void): void {
    cb(isDentalDiscipline(controller('Session').getEmployer()?.employer_practice?.practice_discipline_code));
  }

  /** Without the list, lines pass without the dialog. */
  handleCacheDentalInclusion(): AskingCodes<Data<'DentalInclusion'>> {
    this.inclusion = new AskingCodes((cb) =>
      controller('DentalInclusion').getDentalInclusion(Store.DentalInclusion(), cb),
    );
    this.inclusion.whenSettled();
    return this.inclusion;
  }

  needsTeeth({ bill_item_type, bill_item_code }: Line): boolean {
    const codes = (this.inclusion?.rows ?? []).map((row) => String(row.dental_inclusion_code));
    return bill_item_type === 'procedure' && codes.includes(String(bill_item_code));
  }

  /** `cb` is not called when the user closes the dialog without saving. */
  handleRouteBillItem(lines: Line[], bill: LinedBill, cb: (error: null, lines: Line[]) => void): void {
    this.isUserDentist((isDentist) => {
      if (isDentist && lines.some((line) => this.needsTeeth(line)))
        newController('DentalMetaNew').handleSetView({ lines, bill }, cb);
      else cb(null, lines);
    });
  }
}
