/**
 * Frames the list of earlier scripts under a heading.
 */
export const ScriptHistory = {
  contentInput: `
    <section id="scripthistory" class="card stack">
      <h2>%stringz_script_history%</h2>
      <div id="scripthistory-scriptlist"></div>
    </section>`,
};
