/*
 * Creates the screen around the list, with userqov-userqovlist as the list's place.
 */
import { adminListScreen } from './adminList';

export const UserQov = adminListScreen('userqov');
