/*
 * Reuses the shared bottom bar with a line of three tokens, so type and version come before the
 * powered-by text.
 */
import { bottomBar } from './BottomBar';

export const BottomBarQov = { content: bottomBar('%stringz_app_vorlazephraonline% %app-type% %app-version%') };
