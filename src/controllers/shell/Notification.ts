import type { Rec } from '../../models';
import { bound, Controller, controller, Store, staysHere } from '../../utils';
import { views } from '../../views';

/** The service's message for the user, in a dialog over the dashboard that asked for it. */
export class Notification extends Controller {
  /** By their ids: those that came after their dashboard was left. The service may send each only once. */
  private readonly waiting = new Map<unknown, Rec<'Notification'>>();

  /** The user did not ask for it: a failure is not reported, and whoever is at work by then is left alone. */
  handleSetView(): void {
    const isHere = staysHere();
    this.getNotification(
      Store.Notification({ notification_user_id: controller('Session').getUser()?.user_id }),
      (_error, notification) => {
        if (notification?.notification_id) this.waiting.set(notification.notification_id, notification);
        const [next] = this.waiting.values();
        if (!next || !isHere()) return;
        this.waiting.delete(next.notification_id);
        controller('Lightbox').setViewFullscreen(bound(views.Notification.content, next));
      },
    );
  }
}
