import { controller } from '../../utils';
import { billInProgress } from '../bills/billInProgress';
import { convertCtxToBillItem } from '../bills/lines';
import { LineAddScreen } from './addScreens';

export class ProcedureNew extends LineAddScreen {
  protected readonly type = 'Procedure';
  protected readonly searchLabel = '%stringz_procedurenew_searchforprocedure%';
  readonly handleDoAddProcedureUi = this.add;
  readonly handleDoSaveProcedure = this.save;

  /** A dentist's may need teeth first. */
  protected override take(code: object): void {
    const line = convertCtxToBillItem(code, 'procedure');
    controller('Dental').handleRoutePick(line, billInProgress().bill, (_, [routed]) => super.take(routed ?? line));
  }
}
