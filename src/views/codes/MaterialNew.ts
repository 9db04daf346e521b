/*
 * Gets the templates for adding materials from the shared line add screen.
 */
import { lineAddScreen } from './addScreens';

export const MaterialNew = lineAddScreen('Material', '%stringz_materialnew_addmaterial%');
