import { bound, Controller, controller, Store, unlessGoneOn } from '../../utils';
import { views } from '../../views';

/** The service's message for the user, in a dialog over the dashboard that asked for it. */
export class Notification extends Controller {
  /** The user did not ask for it: a failure is not reported, and whoever is at work by then is left alone. */
  handleSetView(): void {
    this.getNotification(
      Store.Notification({ notification_user_id: controller('Session').getUser()?.user_id }),
      unlessGoneOn((_error, notification) => {
        if (!notification?.notification_id) return;
        controller('Lightbox').setViewFullscreen(bound(views.Notification.content, notification));
      }),
    );
  }
}
