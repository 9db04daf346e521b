/*
 * Sets up LineAddScreen for materials and exposes its add and save as material handlers.
 */
import { LineAddScreen } from './addScreens';

export class MaterialNew extends LineAddScreen {
  protected readonly type = 'Material';
  protected readonly searchLabel = '%stringz_materialnew_searchformaterial%';
  readonly handleDoAddMaterialUi = this.add;
  readonly handleDoSaveMaterial = this.save;
}
