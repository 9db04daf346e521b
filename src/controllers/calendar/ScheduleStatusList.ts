/*
 * Turns rows of statuses into three views by handing them to shared drawing helpers, with
 * templates and field getters chosen here. Only the legend fetches its own rows; the table and the
 * select draw what the caller passes in. The legend and the table share `displayOf`, while the
 * select reads the name and id directly.
 */
import type { Callback, Data } from '../../models';
import { groundOf } from '../../models/calendar/colours';
import { Controller, controller, drawList, orReport, Store, whileLoading } from '../../utils';
import { views } from '../../views';
import { answerRow, answerSelect, drawSelect, drawTable } from '../core/choices';
import type { RemovalCallback } from '../core/panes';

type Status = Data<'ScheduleStatus'>;

interface StatusList {
  el: HTMLElement;
  scheduleStatusListResults: Status[];
}

/**
 * The stored colour passes through `groundOf` before it reaches a template. On a legend chip
 * "#86d99b" ends as "background-color: #86d99b", while "red; position: fixed" leaves the style
 * empty.
 */
const displayOf = (status: Status, position: number) => ({
  tmp_schedule_status_array_index: position,
  tmp_schedule_status_ground: groundOf(status.schedule_status_colour),
  tmp_schedule_status_name: status.schedule_status_name,
});

/** The ways in which appointment statuses are listed: a table, the calendar's legend and a select. */
export class ScheduleStatusList extends Controller {
  readonly handleDoSelectScheduleStatusListAction = answerRow;
  /**
   * The select names this field in a string as its handler, so both must be renamed together.
   */
  readonly handleDoSelectScheduleStatusListSelectMenu = answerSelect;

  /** Fetches the statuses and draws them as the legend. `cb` gets the failure or the statuses. */
  handleSetView(
    { el, scheduleStatusList }: { el: HTMLElement; scheduleStatusList: Data<'ScheduleStatusList'> },
    cb?: Callback<Status[]>,
  ): void {
    const setView = (answer: Data<'ScheduleStatusList'> | null) => {
      // An answer without a list counts as no statuses.
      const statuses = answer?.schedule_status_list_result ?? [];
      // An empty list draws no frame, but the callback still gets the empty array.
      if (statuses.length) this.setViewOutput({ el, scheduleStatusListResults: statuses });
      cb?.(null, statuses);
    };
    // A failure is reported to the console and then passed to `cb` with null, so a caller without
    // a callback still leaves a trace.
    this.getScheduleStatusList(
      Store.ScheduleStatusList(scheduleStatusList),
      whileLoading(
        el,
        orReport(setView, (error) => cb?.(error, null)),
      ),
    );
  }

  setViewOutput({ el, scheduleStatusListResults }: StatusList): void {
    const { listOutput: frame, listItemOutput: item } = views.ScheduleStatusList;
    // `map` passes the index as the position, so the first row gets 0.
    drawList(el, { rows: scheduleStatusListResults.map(displayOf), frame, item });
  }

  setViewTable({ el, scheduleStatusListResults: rows }: StatusList, cb: RemovalCallback<Status>): void {
    const { listItemTableRemove: item, listHeadingsTableRemove: headings } = views.ScheduleStatusList;
    // A row's action opens the removal menu for that status, and `cb` hears from that dialog, not
    // from the drawing.
    drawTable(el, { rows, item, headings, displayOf }, (row) =>
      controller('ScheduleStatus').setViewOptionMenu(row, cb),
    );
  }

  /**
   * `cb` gets no error from here, only the chosen status, or null for the entry that stands for
   * none.
   */
  setViewSelectMenu(
    {
      el,
      scheduleStatusListResults: rows,
      chosen,
      showLabel,
    }: StatusList & {
      chosen?: Status | null;
      showLabel?: boolean;
    },
    cb: Callback<Status>,
  ): void {
    drawSelect(
      el,
      {
        template: views.ScheduleStatusList.selectFunct,
        id: 'scheduleStatus-select',
        handler: 'ScheduleStatusList.handleDoSelectScheduleStatusListSelectMenu',
        rows,
        textOf: (status) => status.schedule_status_name,
        idOf: (status) => status.schedule_status_id,
        chosen,
        showLabel,
      },
      (_, status) => cb(null, status ?? null),
    );
  }
}
