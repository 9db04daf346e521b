import type { Data } from '../../models';
import { isDentalDiscipline } from '../../models/practice/disciplines';
import { afterDialogs } from '../../toolkit';
import { awaited, Controller, controller, newController, Store } from '../../utils';
import { AskingCodes } from '../codes/askingCodes';
import type { BillItemNew } from './BillItemNew';
import { codesIn, familyOf, type Line, type LinedBill, linesOf } from './lines';
import { hasTeeth } from './teeth';

/** Sends a dentist's new procedures through the tooth dialog, where their codes need that. */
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

  /** Whether the line has yet to get its teeth. */
  needsTeeth(line: Line): boolean {
    const codes = (this.inclusion?.rows ?? []).map((row) => String(row.dental_inclusion_code));
    return familyOf(line) === 'procedure' && codes.includes(String(line.bill_item_code)) && !hasTeeth(line);
  }

  /**
   * `cb` is not called when the user closes the dialog without saving. The codes that the bill then lacks are named by the
   * box of `entry`, which goes on doing so until they are in it, or else in passing.
   */
  handleRouteBillItem(
    lines: Line[],
    bill: LinedBill,
    cb: (error: null, lines: Line[]) => void,
    entry?: BillItemNew,
  ): void {
    this.isUserDentist((isDentist) => {
      if (!isDentist || !lines.some((line) => this.needsTeeth(line))) return cb(null, lines);
      let isSaved = false;
      newController('DentalMetaNew').handleSetView({ lines, bill }, (...answer) => {
        isSaved = true;
        cb(...answer);
      });
      afterDialogs(() => {
        const billed = linesOf(bill);
        const codes = codesIn(lines.filter((line) => !billed.includes(line)));
        const isTold = entry?.setViewLeftOut(codes, !isSaved);
        if (!isSaved && !isTold)
          controller('PopUp').handleSetViewLocal('%stringz_search_notadded%', codes.join(', '), true);
      });
    });
  }

  /** For a screen that has not read the list. */
  handleRoutePick(line: Line, bill: LinedBill, cb: (error: null, lines: Line[]) => void): void {
    this.isUserDentist((isDentist) => {
      if (!isDentist) return cb(null, [line]);
      const route = awaited(() => this.handleRouteBillItem([line], bill, cb));
      this.handleCacheDentalInclusion().whenSettled(() => route(null, null));
    });
  }
}
