import { Controller } from '../../utils';

/** Asks for a free reference to suggest for a new account. */
export class AccountRef extends Controller {}
