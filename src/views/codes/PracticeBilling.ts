/**
 * Frames the settings for prices on scripts under a heading, with an empty host for the practice's
 * own setting.
 */
export const PracticeBilling = {
  wrapper: `
    <section id="practicebilling-wrapper" class="card pane">
      <div id="practicebilling-content" class="stack">%practicebilling-content%</div>
    </section>`,
  content: '<h2>%stringz_practicebilling_sepsettings%</h2><div id="practicebilling-practicescriptsep"></div>',
};
