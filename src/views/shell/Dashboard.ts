/**
 * Builds the dashboard's markup, with the tiles in the order of the calls. The screen name drives
 * a whole tile: as written it is the click's data-arg, and in lower case it forms the ids and text
 * tokens, so 'ClaimsTracker' gives dashboard-tile-claimstracker and %stringz_claimstracker_title%.
 * Renaming a screen therefore also changes the text keys it needs.
 */
function tile(screen: string, picture: string): string {
  const name = screen.toLowerCase();
  return `
    <button type="button" id="dashboard-tile-${name}" class="dashboard-tile-widget card"
      data-click="Dashboard.hanldeDoTileUi" data-arg="${screen}">
      <span class="dashboard-tile-icon">${picture}</span>
      <span class="heading">%stringz_${name}_title%</span>
      <span class="color-grey">%stringz_${name}_description%</span>
    </button>
    <span id="dashboard-tile-${name}-spacer" class="dashboard-tile-spacer"></span>`;
}

/**
 * The picture tokens pass through tile() untouched and are still to be filled in the finished
 * string, as is %dashboard-content% in the wrapper.
 */
export const Dashboard = {
  wrapper: '<div id="dashboard-wrapper"><div id="dashboard-logo">%dashboard-logo%</div>%dashboard-content%</div>',
  content: `
    <div>
      <h1 id="dashboard-welcome">%dashboard_welcome%</h1>
      <p class="color-grey">%stringz_dashboard_description%</p>
    </div>
    <div id="dashboard-tiles">
      ${tile('DashboardZephraOnline', '%qov_img%')}
      ${tile('ClaimsTracker', '%ct_img%')}
      ${tile('PracticePerformance', '%pp_img%')}
      ${tile('Settings', '%settings_img%')}
      ${tile('Bureau', '%bureau_img%')}
      ${tile('LogOut', '%logout_img%')}
    </div>`,
};
