/*
 * Shows one appointment with the actions open to it, and a second view in which its status is
 * changed. Both views start with the same `%scheduleedit-schedule%` placeholder, so the
 * appointment stays in sight while the new status is chosen.
 */
import { button, form, goBackButton } from '../core/parts';

/**
 * In `contentStatus` the field and its buttons start hidden, and both have to be revealed for the
 * form to be usable. The confirming button names no operation of its own; the form carries the
 * handler.
 */
export const ScheduleEdit = {
  wrapper: '<div id="scheduleedit-wrapper" class="stack">%scheduleedit-content%</div>',
  content: `
    %scheduleedit-schedule%
    <div class="controls">
      ${button('%stringz_scheduleedit_changestatus%', { click: 'ScheduleEdit.handleDoUpdateStatusUi' })}
      ${button('%stringz_scheduleedit_account%', { kind: 'secondary', click: 'ScheduleEdit.handleDoAccountUi' })}
      ${button('%stringz_scheduleedit_bill%', { kind: 'secondary', click: 'ScheduleEdit.handleDoClaimUi' })}
      ${button('%stringz_scheduleedit_delete%', { kind: 'danger', click: 'ScheduleEdit.handleDoRemoveItemUi' })}
    </div>`,
  contentStatus: `
    %scheduleedit-schedule%
    ${form(
      'ScheduleEdit.handleDoUpdateStatus',
      `<div id="scheduleedit-schedulestatus" class="field display-none">
        <span class="field-label">%stringz_scheduleedit_newstatus%</span>
        <div id="scheduleedit-schedulestatus-ui"></div>
      </div>
      <div id="scheduleedit-controls" class="controls display-none">
        ${button('%stringz_calendar_confirm%')}${goBackButton()}
      </div>`,
    )}`,
};
