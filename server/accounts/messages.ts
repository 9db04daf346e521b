/*
 * Stores the text messages of an account and lists them newest first. A new one must pass the
 * checks of its number and its length before it is inserted, and only then does the same text go
 * to the outbox.
 */
import { MAX_SMS_LENGTH, Sms } from '../../src/models/accounts/tabs';
import { timestamp } from '../frame/clock';
import { fromRow, insert } from '../frame/database';
import { type Feature, onGet, onPost } from '../frame/feature';
import { Refusal } from '../frame/http';
import { readPage } from '../frame/paging';
import { putInOutbox } from '../shell/outbox';
import { accountIdOf } from './accounts';

/**
 * After an optional plus come 9 to 20 digits, spaces, brackets or hyphens: '+27 82 555 0311' has
 * 14 of them. The class holds a plain space instead of `\s`, which keeps line breaks out of the
 * `To:` line.
 */
const PHONE_NUMBER = /^\+?[\d ()-]{9,20}$/;

/** Text messages. Nothing is delivered: each is a text file in the outbox. */
export const messages: Feature = {
  tables: [
    `CREATE TABLE messages (
      sms_id INTEGER PRIMARY KEY,
      account_id INTEGER NOT NULL REFERENCES accounts,
      sms_person TEXT,
      sms_phone_number TEXT NOT NULL,
      sms_message TEXT NOT NULL,
      sms_timestamp TEXT NOT NULL
    ) STRICT;
    CREATE INDEX messages_by_account ON messages (account_id)`,
  ],
  handlers: [
    onGet('SmsList', ['AccountSms', 'VIEW'], (query, context) => {
      const sql = 'SELECT * FROM messages WHERE account_id = ? ORDER BY sms_id DESC';
      const rows = readPage(
        context.db,
        sql,
        query.sms_list_current_ctx,
        accountIdOf(query.sms_list_account_uuid, context),
      );
      return { sms_list_result: rows.map((row) => fromRow(Sms, row)) };
    }),

    onPost('SmsNew', ['AccountSms', 'VIEW'], (record, context) => {
      const account_id = accountIdOf(record.sms_new_account_uuid, context);
      const { sms_phone_number = '', sms_message = '' } = record.sms_new_sms ?? {};
      if (!PHONE_NUMBER.test(sms_phone_number)) throw new Refusal(422, 'The recipient is not a phone number.');
      // Only the test for emptiness trims. The stored text keeps its outer spaces, and they count
      // towards the limit.
      if (!sms_message.trim() || sms_message.length > MAX_SMS_LENGTH) {
        throw new Refusal(422, `A message must hold 1 to ${MAX_SMS_LENGTH} characters.`);
      }
      const message = { sms_person: record.sms_new_person, sms_phone_number, sms_message, sms_timestamp: timestamp() };
      insert(context.db, 'messages', { account_id, ...message });
      // Comes last, so that a failed insert leaves no file behind.
      putInOutbox(`To: ${sms_phone_number}\n\n${sms_message}\n`, 'sms.txt', context.settings.dataDir);
    }),
  ],
};
