import { LineAddScreen } from './addScreens';

export class ProcedureNew extends LineAddScreen {
  protected readonly type = 'Procedure';
  protected readonly searchLabel = '%stringz_procedurenew_searchforprocedure%';
  readonly handleDoAddProcedureUi = this.add;
  readonly handleDoSaveProcedure = this.save;
}
