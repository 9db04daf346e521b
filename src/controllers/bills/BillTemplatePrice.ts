/*
 * Adds nothing of its own to what Controller gives it.
 */
import { Controller } from '../../utils';

export class BillTemplatePrice extends Controller {}
