/*
 * Gets the templates for adding medicines from the shared line add screen.
 */
import { lineAddScreen } from './addScreens';

export const MedicineNew = lineAddScreen('Medicine', '%stringz_medicinenew_addmedicine%');
