import { goBackButton, type Operation } from '../core/parts';

/** The screen on which one of the patient's earlier bills is picked. */
export const repeatChoice = (listId: string, back: Operation) => ({
  content: `
    <div class="stack">
      <p class="color-grey">%stringz_billrepeat_choose%</p>
      <div id="${listId}" class="repeat-choice"></div>
      <div class="controls">${goBackButton(back)}</div>
    </div>`,
});
