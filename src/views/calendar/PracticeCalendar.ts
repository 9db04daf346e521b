/**
 * Frames the calendar with a wrapper and one inner step, which starts hidden.
 */
export const PracticeCalendar = {
  wrapper: '<div id="practicecalendar-wrapper">%practicecalendar-content%</div>',
  contentQov: `
    <div id="practicecalendar">
      <div id="practicecalendar-info" class="practicecalendar-form-step display-none"></div>
    </div>`,
};
