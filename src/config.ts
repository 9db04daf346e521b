/** What a deployment decides. The build reads these from the environment or `.env` and writes them into the script. */
export interface Settings {
  APP_VERSION: string;
  APP_TEST: boolean;
  REST_SERVER_LOCATION: string;
  FILE_SERVER_LOCATION: string;
  LOGOUT_PRACTICE_NUMBER: string;
  LOGOUT_PASSWORD: string;
  SUPPORT_PHONE: string;
  SUPPORT_EMAIL: string;
  BUREAU_APP_LOCATION: string;
}

declare const BUILD_SETTINGS: Settings;

const settings = BUILD_SETTINGS;

export const config = Object.freeze({
  ...settings,
  APP_TYPE: settings.APP_TEST ? '%stringz_app_type_test%' : '%stringz_app_type%',
  APP_CURRENCY: 'R',
  REST_SERVER_DATA_LOCATION: `${settings.REST_SERVER_LOCATION}api/`,
  FILE_SERVER_DATA_LOCATION: `${settings.FILE_SERVER_LOCATION}api/`,
  /** Rows to a page. A shorter page is the last one. */
  MAX_DATA: 10,
});
