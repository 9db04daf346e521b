/*
 * Sets up LineAddScreen for medicines and exposes its add and save as medicine handlers.
 */
import { LineAddScreen } from './addScreens';

export class MedicineNew extends LineAddScreen {
  protected readonly type = 'Medicine';
  protected readonly searchLabel = '%stringz_medicinenew_searchformedicine%';
  readonly handleDoAddMedicineUi = this.add;
  readonly handleDoSaveMedicine = this.save;
}
