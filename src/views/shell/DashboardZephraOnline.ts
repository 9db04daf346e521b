/**
 * Lays out three cards, each a heading over an empty container. The name ties the parts together:
 * 'practicememo' gives the container qov-practicememo and the heading qov-practicememo-title,
 * which aria-labelledby must match for the section to have a name.
 */
const block = (name: string, title: string) => `
  <section class="card stack dashboard-${name}" aria-labelledby="qov-${name}-title">
    <h2 id="qov-${name}-title">${title}</h2>
    <div id="qov-${name}"></div>
  </section>`;

export const DashboardZephraOnline = {
  wrapperQov: `
    <h1 class="screen-reader-only">%stringz_dashboardzephraonline_title%</h1>
    <div id="dashboardzephraonline-wrapper">%dashboardzephraonline-content%</div>`,
  contentQov:
    block('practicerequiresattention', '%stringz_requiresattention_title%') +
    block('accountviewlist', '%stringz_app_recentviewedaccounts%') +
    block('practicememo', '%stringz_app_memoboard%'),
};
