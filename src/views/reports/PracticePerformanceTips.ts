/**
 * Lays out the performance tips in columns, one card per tip with its own id.
 */
export const PracticePerformanceTips = {
  content: `
    <h2>%stringz_practiceperformance_tips%</h2>
    <div id="practiceperformancetip-list" class="columns">%list-items%</div>`,
  listItem: '<div id="%tmp_id%" class="card"></div>',
};
