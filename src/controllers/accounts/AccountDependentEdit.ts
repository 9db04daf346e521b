/*
 * Gives this record type a controller with only Controller's inherited behaviour.
 */
import { Controller } from '../../utils';

export class AccountDependentEdit extends Controller {}
