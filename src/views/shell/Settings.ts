/** The container of each tab's pane. */
export const settingsPanes = {
  PracticeDetails: 'settings-practicedetails',
  UserSettings: 'settings-usersettings',
  PracticeBankDetail: 'settings-practicebankdetail',
  TarrifAdjustmentNew: 'settings-tarrifadjustmentnew',
  PracticeUser: 'settings-practiceuser',
  PracticeLocation: 'settings-practicelocation',
  PracticeContact: 'settings-practicecontact',
  PracticeScriptZero: 'settings-practicescriptzero',
  PracticeBilling: 'settings-practicescriptsep',
  PracticeScheduleStatus: 'settings-practiceschedulestatus',
};

/**
 * Makes a hidden container for each entry of the map above, in its order, so a new tab needs only
 * a new entry. The id cannot be worked out from the key: PracticeBilling has
 * settings-practicescriptsep.
 */
const containers = Object.values(settingsPanes).map(
  (id) => `<div id="${id}" class="settings-form-step display-none"></div>`,
);

/**
 * The outer div is hidden too, so a pane shows only once display-none is gone from both.
 */
export const Settings = {
  wrapper: '<div id="settings-wrapper"><div id="settings-content">%settings-content%</div></div>',
  content: `<div id="settings" class="display-none">${containers.join('')}</div>`,
};
