import { confirmation, outcome } from '../core/dialogs';

/** The two dialogs around the deletion of a payment or a journal. */
export function deletionDialogs(name: string, texts: Record<'question' | 'caption' | 'done', string>) {
  return {
    content: confirmation({
      message: texts.question,
      caption: texts.caption,
      tip: '%stringz_btn_delete%',
      kind: 'danger',
      click: `${name}.handleDo${name}Ui`,
    }),
    contentResultSuccess: outcome('%stringz_app_opperationsuccessful%', texts.done, `${name}.handleRefreshApp`),
  };
}
