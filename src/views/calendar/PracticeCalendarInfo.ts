/**
 * Lays out the calendar's card as a set of empty hosts. Date controls and the choice of period
 * share the toolbar, time controls come next, and the view holds the state and the grid; other
 * code fills them by id.
 */
export const PracticeCalendarInfo = {
  wrapper: '<section id="practicecalendarinfo" class="card calendar">%practicecalendarinfo-content%</section>',
  content: `
    <div class="toolbar calendar-toolbar">
      <div id="practicecalendar-datecontrols"></div>
      <div id="practicecalendar-calendartype"></div>
    </div>
    <div id="practicecalendar-timecontrols"></div>
    <div class="calendar-view">
      <div id="practicecalendar-state"></div>
      <div id="practicecalendar-timemachine"></div>
    </div>
    <div id="practicecalendar-calendarschedulestatus"></div>
    <div id="practicecalendar-datepicker"></div>`,
};
