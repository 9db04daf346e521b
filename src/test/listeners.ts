/** Test files that share a worker share its page and its modules, so this runs once for them all. */
import { listenForActions } from '../utils/actions';

listenForActions();
