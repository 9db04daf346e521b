import { day } from '../frame/clock';
import { update } from '../frame/database';
import { type Context, type Feature, onGet } from '../frame/feature';
import { demandOwnUser } from './users';

interface Announcement {
  announcement_id: number;
  title: string;
  message: string;
  repeats: number;
}

/** What the service has to tell a user: as a notification, or as a pop-up of some type. */
export const announcements: Feature = {
  tables: [
    // Without a pop-up type, it is a notification. Both dates are days, and count; without an end it runs on.
    `CREATE TABLE announcements (
      announcement_id INTEGER PRIMARY KEY,
      user_id INTEGER NOT NULL REFERENCES users,
      pop_up_type TEXT,
      title TEXT NOT NULL,
      message TEXT NOT NULL DEFAULT '',
      start_date TEXT NOT NULL,
      end_date TEXT,
      repeats INTEGER NOT NULL DEFAULT 0,
      active INTEGER NOT NULL DEFAULT 1
    ) STRICT`,
  ],
  handlers: [
    onGet('Notification', 'dashboard', (query, context) => {
      demandOwnUser(query.notification_user_id, context);
      const due = deliver(null, context);
      if (!due) return;
      return {
        notification_id: due.announcement_id,
        notification_title: due.title,
        notification_message: due.message,
      };
    }),
    onGet('PopUp', 'edition', (query, context) => {
      demandOwnUser(query.pop_up_user_id, context);
      const due = deliver(query.pop_up_type ?? '', context);
      if (!due) return;
      return {
        pop_up_title: due.title,
        pop_up_message: due.message,
      };
    }),
  ],
};

/** The user's next one that is due. A one-off is spent by this, and goes first: a repeating one would hide it for good. */
function deliver(popUpType: string | null, { db, user }: Context): Announcement | undefined {
  const due = db
    .prepare<object, Announcement>(
      `SELECT * FROM announcements WHERE user_id = :userId AND pop_up_type IS :popUpType AND active
      AND :today BETWEEN start_date AND ifnull(end_date, :today) ORDER BY repeats, announcement_id DESC`,
    )
    .get({ userId: user.id, popUpType, today: day() });
  if (due && !due.repeats) update(db, 'announcements', due.announcement_id, { active: false });
  return due;
}
