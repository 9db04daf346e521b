/*
 * Supplies the inherited removal dialog with its content, binding the status's name into the
 * options view; reading and removing come from `RemovalDialog`.
 */
import type { Data } from '../../models';
import { bound } from '../../utils';
import { views } from '../../views';
import { RemovalDialog } from '../core/panes';

/** Reads and removes the practice's appointment statuses. */
export class ScheduleStatus extends RemovalDialog<Data<'ScheduleStatus'>> {
  protected getViewOptions({ schedule_status_name }: Data<'ScheduleStatus'>): string {
    return bound(views.ScheduleStatus.contentOptions, { tmp_schedule_status_name: schedule_status_name });
  }
}
