import type { Rec } from '../../models';
import { bound, Controller, controller, Store, staysLoggedIn } from '../../utils';
import { views } from '../../views';

const LOOK_AGAIN_MS = 300;

function showPopUp(popUp: Rec<'PopUp'>, tmp_tone = ''): void {
  controller('Alert').setViewAlert(bound(views.PopUp.content, { ...popUp, tmp_tone }));
}

/** A short message in the alert: one that the server holds for the user, or a screen's own after a save. */
export class PopUp extends Controller {
  /** What those say that wait until another message has gone. */
  private readonly waiting = new Set<string>();

  /**
   * The user did not ask for it, so a failure is not reported. It shows wherever they are, as the server may send it only
   * once, but takes no other message's place. The server may also send it at each visit: it waits once.
   */
  handleSetView(type: string): void {
    const isTheirs = staysLoggedIn();
    const show = (popUp: Rec<'PopUp'>) => {
      const text = [popUp.pop_up_title, popUp.pop_up_message].join('\n');
      if (!isTheirs() || this.waiting.has(text)) return;
      if (!document.querySelector('.alert-fullscreen')) return showPopUp(popUp);
      this.waiting.add(text);
      setTimeout(() => {
        this.waiting.delete(text);
        show(popUp);
      }, LOOK_AGAIN_MS);
    };
    const query = Store.PopUp({ pop_up_user_id: controller('Session').getUser()?.user_id, pop_up_type: type });
    this.getPopUp(query, (_error, popUp) => {
      if (popUp?.pop_up_title) show(popUp);
    });
  }

  /** Tells of a success, unless it `hasFailed`. Title and message are texts or string-table keys. */
  handleSetViewLocal(title: string, message = '', hasFailed = false): void {
    const tone = hasFailed ? 'color-dark-red' : 'color-success';
    showPopUp(Store.PopUp({ pop_up_title: title, pop_up_message: message }), tone);
  }

  /** For a write whose screen has been left. Its own words would be taken for those of the patient who is shown now. */
  handleSetViewStoredEarlier(): void {
    this.handleSetViewLocal('%stringz_popup_storedearlier%');
  }

  /** Takes back what told of a success, and leaves any other alert. */
  handleSetViewLocalRemove(): void {
    document.querySelector('#popup > .color-success')?.closest('.alert-fullscreen')?.remove();
  }
}
