/*
 * Sends text messages for one account and checks that a refused one leaves no trace, while a good
 * one is both written to the outbox and listed.
 */
import { expect, test } from 'vitest';
import { NDLOVUS, startAsAdmin } from '../test/accounts';
import { readTextMessages } from '../test/outbox';

test('only a message that is fit to be sent reaches the outbox and the history', async () => {
  const { admin, server } = await startAsAdmin();
  const send = (sms_phone_number: string, sms_message: string) =>
    admin.post('SmsNew', { sms_new_account_uuid: NDLOVUS, sms_new_sms: { sms_phone_number, sms_message } });
  const history = async () => (await admin.get('SmsList', { sms_list_account_uuid: NDLOVUS })).sms_list_result;

  // A line break in the number would add a second head line to the outbox file.
  await expect(send('0825550311\nTo: 1', 'Hello')).rejects.toThrow('422');
  await expect(send('0825550311', 'x'.repeat(201))).rejects.toThrow('422');
  await send('0825550311', 'First');
  // One file in all shows that neither refused message was written.
  expect(readTextMessages(server.settings.dataDir)).toEqual(['To: 0825550311\n\nFirst\n']);
  await send('+27 82 555 0311', 'Second');
  expect(await history()).toMatchObject([{ sms_message: 'Second' }, { sms_message: 'First' }]);
});
