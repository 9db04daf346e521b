/*
 * Adds nothing of its own; whatever it does comes from `Controller`.
 */
import { Controller } from '../../utils';

export class FamilyCheckEdit extends Controller {}
