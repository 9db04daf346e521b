/*
 * A titled message with a back button, which is called without a handler and so uses its default.
 */
import { goBackButton } from '../core/parts';

export const Notification = {
  content: `
    <div id="notification" class="notice">
      <h2>%notification_title%</h2>
      <p>%notification_message%</p>
      <div id="notification-controls" class="controls">${goBackButton()}</div>
    </div>`,
};
