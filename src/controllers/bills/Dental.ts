import type { Data } from '../../models';
import { isDentalDiscipline } from '../../models/practice/disciplines';
import { Controller, controller, newController, Store } from '../../utils';
import type { Line, LinedBill } from './lines';

/** Sends a dentist's newly picked procedures through the tooth dialog, where their codes need that. */
export class Dental extends Controller {
  cache: { dentalInclusion?: Data<'DentalInclusion'>[] } = {};

  isUserDentist(cb: (isDentist: boolean) => void): void {
    cb(isDentalDiscipline(controller('Session').getEmployer()?.employer_practice?.practice_discipline_code));
  }

  /** Until the list is there, and if it cannot be had, lines pass without the dialog. */
  handleCacheDentalInclusion(): void {
    controller('DentalInclusion').getDentalInclusion(Store.DentalInclusion(), (_, rows) => {
      this.cache.dentalInclusion = rows ?? undefined;
    });
  }

  needsTeeth({ bill_item_type, bill_item_code }: Line): boolean {
    const codes = (this.cache.dentalInclusion ?? []).map((row) => String(row.dental_inclusion_code));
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
