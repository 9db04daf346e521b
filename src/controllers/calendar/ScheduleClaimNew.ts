/*
 * Adds no behaviour of its own to the `Controller` it extends.
 */
import { Controller } from '../../utils';

export class ScheduleClaimNew extends Controller {}
