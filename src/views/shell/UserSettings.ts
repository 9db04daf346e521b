/**
 * A card with the password heading over an empty container, settings-passwordedit.
 */
export const UserSettings = {
  wrapper: `
    <section id="usersettings-wrapper" class="card stack pane">
      <h2>%stringz_settings_password%</h2>
      <div id="settings-passwordedit"></div>
    </section>`,
};
