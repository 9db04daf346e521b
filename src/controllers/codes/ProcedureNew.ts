/*
 * Adds procedures to a bill through the steps of `LineAddScreen`. A picked code becomes a bill
 * line and waits for the exclusions to settle. A modifier then goes to its dialog, which answers
 * with the whole new list of lines; any other line passes through the dental routing and ends in
 * the inherited `take`.
 */
import { awaited, controller, newController } from '../../utils';
import { billInProgress } from '../bills/billInProgress';
import { convertCtxToBillItem } from '../bills/lines';
import { LineAddScreen } from './addScreens';
import { askForExclusions } from './askingCodes';
import { splitModifierCodes } from './modifierChoice';

export class ProcedureNew extends LineAddScreen {
  protected readonly type = 'Procedure';
  protected readonly searchLabel = '%stringz_procedurenew_searchforprocedure%';
  readonly handleDoAddProcedureUi = this.add;
  readonly handleDoSaveProcedure = this.save;

  /**
   * Asked for when the screen is created, ahead of the first pick.
   */
  private readonly exclusions = askForExclusions();

  /** A modifier opens its dialog, and a dentist's procedure may need teeth first. */
  protected override take(code: object): void {
    const line = convertCtxToBillItem(code, 'procedure');
    const route = awaited(() => {
      const { bill } = billInProgress();
      const { modifier } = splitModifierCodes([line], this.exclusions.rows);
      if (!modifier)
        return controller('Dental').handleRoutePick(line, bill, (_, [routed]) => super.take(routed ?? line));
      // Lines entered here reach the host only on save, so the dialog gets a copy of the bill that
      // already holds them.
      const withLines = { ...bill, bill_new_procedure: [...this.lines] };
      newController('ModifierNew').handleSetView({ bill: () => withLines, modifier }, (_, lines) => {
        this.lines = lines;
        this.setViewManage();
      });
    });
    this.exclusions.whenSettled(() => route(null, null));
  }
}
