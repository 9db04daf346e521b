import type { Callback } from '../../models';
import { controller, written } from '../../utils';

/** The callback of a setting's write. Whatever its end, `refresh` then shows what the server holds. */
export function whenSettingsSaved<Answer>(refresh: () => void): Callback<Answer> {
  const confirm = () => controller('PopUp').handleSetViewLocal('%stringz_app_settingsupdated%');
  return written({ onAnswer: confirm, onEnd: refresh });
}
