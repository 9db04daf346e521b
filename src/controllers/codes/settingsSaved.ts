import type { Callback } from '../../models';
import { controller, written } from '../../utils';

/** The callback of a write from the settings in `el`. Whatever its end, `refresh` then shows what the server holds. */
export function whenSettingsSaved<Answer>(el: Element | undefined, refresh: () => void): Callback<Answer> {
  const confirm = () => controller('PopUp').handleSetViewLocal('%stringz_app_settingsupdated%');
  return written({ locks: el, onAnswer: confirm, onEnd: refresh });
}
