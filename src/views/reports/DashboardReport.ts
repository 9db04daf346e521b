/**
 * Frames the dashboard with a notice area for the logo above the content, separated by spacers.
 */
export const DashboardReport = {
  wrapper: `
    <div id="dashboardreport-logo" class="notice">%dashboardreport-logo%</div>
    <div class="spacer"></div>
    <div id="dashboardreport-content">%dashboardreport-content%</div>
    <div class="spacer"></div>`,
  content: '<div id="dashboard"></div>',
};
