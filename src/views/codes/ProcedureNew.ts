/*
 * Gets the templates for adding procedures from the shared line add screen.
 */
import { lineAddScreen } from './addScreens';

export const ProcedureNew = lineAddScreen('Procedure', '%stringz_procedurenew_addprocedure%');
