/*
 * Checks the life of a practice's banking details: an incomplete set, a second set beside the
 * first, an empty edit, then deletion and replacement.
 */
import { expect, test } from 'vitest';
import { startTestServer } from '../test/server';

/**
 * Numbers are text, so that their leading zeros survive storage.
 */
const details = {
  bank_detail_new_account_name: 'Jacaranda',
  bank_detail_new_account_number: '0012345',
  bank_detail_new_bank_name: 'Protea Bank',
  bank_detail_new_branch_code: '020909',
  bank_detail_new_branch_name: 'Brooklyn',
};

test('a practice has one complete set at a time, and a deleted one cannot be changed', async () => {
  const user = await (await startTestServer()).as('admin');
  await expect(user.post('BankDetailNew', { ...details, bank_detail_new_bank_name: ' ' })).rejects.toThrow('400');
  expect(await user.get('BankDetail')).toEqual({});

  await user.post('BankDetailNew', details);
  await expect(user.post('BankDetailNew', { ...details, bank_detail_new_account_number: '9' })).rejects.toThrow('409');
  const { bank_detail_id: bank_detail_edit_id } = await user.get('BankDetail');
  // An edit without any texts is refused, not taken as leaving them unchanged.
  await expect(user.post('BankDetailEdit', { bank_detail_edit_id })).rejects.toThrow('400');
  expect(await user.get('BankDetail')).toMatchObject({ bank_detail_account_number: '0012345' });

  const deletion = { bank_detail_edit_id, bank_detail_edit_active: 'false' };
  await user.post('BankDetailEdit', deletion);
  await user.post('BankDetailNew', details);
  // The deleted row keeps its id, so the new set has another one and the old id no longer matches.
  await expect(user.post('BankDetailEdit', deletion)).rejects.toThrow('404');
});
