import { Controller } from '../../utils';

/** Records that an account was opened for a person, for the dashboard's list. */
export class AccountViewNew extends Controller {}
