/*
 * The login log's screen, made by the shared admin list builder.
 */
import { adminListScreen } from './adminList';

export const LoginLog = adminListScreen('loginlog');
