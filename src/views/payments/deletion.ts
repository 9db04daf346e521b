import { confirmation, outcome } from '../core/dialogs';
import { joined } from '../core/parts';

/** The two dialogs around the deletion of a payment or a journal. */
export function deletionDialogs(
  name: 'PayDelete' | 'JournalDelete',
  texts: Record<'question' | 'caption' | 'done', string>,
) {
  return {
    content: confirmation({
      message: texts.question,
      caption: texts.caption,
      tip: '%stringz_btn_delete%',
      kind: 'danger',
      click: joined(name, `handleDo${name}Ui`),
    }),
    contentResultSuccess: outcome('%stringz_app_opperationsuccessful%', texts.done, `${name}.handleRefreshApp`),
  };
}
