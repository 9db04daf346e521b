/*
 * Saves quotations on two accounts as one user, then lists and deletes them as another, and checks
 * their order, references and contents.
 */
import { expect, test } from 'vitest';
import { MABENAS, NDLOVUS } from '../test/accounts';
import { startWithBooks } from '../test/ledger';

test('quotations come newest first, stay with their account, and are gone once deleted', async () => {
  const { server, admin, captured } = await startWithBooks();
  const reception = await server.as('reception');
  const save = (patient: string, quote_new_account_uuid: string) =>
    reception.post('QuoteNew', { quote_new_bill_blob: captured(patient), quote_new_account_uuid });
  const listed = async () =>
    (await admin.get('QuoteList', { quote_list_account_uuid: NDLOVUS })).quote_list_result ?? [];

  const first = await save('Themba', NDLOVUS);
  await save('Lerato', MABENAS);
  const second = await save('Ayanda', NDLOVUS);
  // Lerato's bill belongs to the other account, so the save is refused and adds nothing to the
  // list read next.
  await expect(save('Lerato', NDLOVUS)).rejects.toThrow('422');
  const quotes = await listed();
  expect(quotes.map((quote) => quote.quote_uuid)).toEqual([second.quote_new_quote_uuid, first.quote_new_quote_uuid]);
  expect(quotes[0]?.quote_bill_blob).toContain('Ayanda');

  // Deletion goes by `quote_id`, which the answer to a save does not hold, and so it is taken from
  // the list.
  const deletion = { quote_edit_id: quotes[0]?.quote_id, quote_edit_active: 'false' };
  await admin.post('QuoteEdit', deletion);
  expect(await listed()).toEqual(quotes.slice(1));
});
