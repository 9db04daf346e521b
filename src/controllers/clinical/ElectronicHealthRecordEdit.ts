/*
 * Adds nothing of its own; what it does comes from `Controller`.
 */
import { Controller } from '../../utils';

export class ElectronicHealthRecordEdit extends Controller {}
