import { text } from '../fields';

export const calendar = {
  /** One input of a date range: its label key, its value and its element id. Never sent. */
  Date: { date_stringz: text, date_val: text, date_id: text },
  /** The same for a time range. */
  Time: { time_stringz: text, time_val: text, time_id: text },
};
