/*
 * Reads the phone, e-mail and address lists through a running test server as a receptionist, and
 * checks their order and content.
 */
import { expect, test } from 'vitest';
import { startTestServer } from '../test/server';

test("a list holds the account's active entries, oldest first", async () => {
  const server = await startTestServer();
  const client = await server.as('reception');
  // Switched off in the table directly, so the row still exists and the list has to leave it out.
  server.db.exec("UPDATE emails SET email_active = 0 WHERE email_description = 'Secondary'");

  expect((await client.get('PhoneList', { phone_list_account_uuid: '1@000101' })).phone_list_result).toMatchObject([
    { phone_description: 'Home', phone_number: '0125550311', phone_active: true, phone_account_uuid: '1@000101' },
    { phone_description: 'Cell', phone_number: '0825550311' },
  ]);
  expect((await client.get('EmailList', { email_list_account_uuid: '1@000101' })).email_list_result).toMatchObject([
    { email_address: 'themba.ndlovu@example.com' },
  ]);
  // An account with no addresses answers with an empty list, not a refusal.
  expect((await client.get('AddressList', { address_list_account_uuid: '000107' })).address_list_result).toEqual([]);
});
