import type { DiagnosisRow } from '../../models/codes/records';
import { find } from '../../toolkit';
import { Controller, controller, utils } from '../../utils';
import { setPrintRegion } from '../../utils/Print';
import { drawPaper, type Paper } from './paper';

/** The sick note of a bill or of a claim. It is printed without being shown. */
export abstract class SickNote extends Controller {
  /** The one privilege of both notes. */
  readonly controller = 'ReportClaimsSickNote';

  protected mayPrint(): boolean {
    setPrintRegion();
    return controller('UserPrivilege').allows(this.controller, 'VIEW');
  }

  protected print(paper: Paper, diagnoses: DiagnosisRow[] = []): void {
    const el = setPrintRegion();
    drawPaper(el, paper);
    controller('DiagnosisList').setViewListDisabled(find(el, '#report-diagnosis'), diagnoses);
    utils.print.handleDoPrint(el);
  }
}
