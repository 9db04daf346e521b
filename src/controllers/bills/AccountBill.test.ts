/*
 * Drives the bill screen through its controllers in two respects: where the user ends up after a
 * quotation is printed, and whether choosing the capture's tab reads the people again. The result
 * is read from the screen that is current afterwards, or from the number of requests.
 */
import { expect, test, vi } from 'vitest';
import { click, enter, grant, storeSession } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { find } from '../../toolkit';
import { controller } from '../../utils';
import { main } from '../shell/main';
import type { BillData } from './billInProgress';

const account = { account_account: { account_uuid: 'A1' }, account_dependent: [{ person_id: 1 }] };
const bill = {
  bill_new_account: account.account_account,
  bill_new_bill_meta: { bill_meta_dos: '2024-01-05' },
  bill_new_procedure: [{ bill_item_code: '0190', bill_item_retail: 100 }],
};

const answerPeople = () =>
  answer('MedicalSchemeDependentList', {
    medical_scheme_dependent_list_result: [{ medical_scheme_dependent_person_id: 1 }],
  });

// Only the first row moves on to the account; the others each break one condition: a draft, a
// correction, input since, or the right to copy back.
test.each<[string, BillData, () => void, string, mayCopy?: boolean]>([
  ['a new bill for the quotations', {}, () => {}, 'Account'],
  ['no draft', { bill_new_cache_uuid: 'd' }, () => {}, 'AccountBill'],
  ['no correction', { bill_new_bill_edit: { bill_edit_bill_id: 4 } }, () => {}, 'AccountBill'],
  ['nothing typed since', {}, () => enter({ bill_meta_pre_auth: 'P1' }), 'AccountBill'],
  ['no bill that may not be copied back', {}, () => {}, 'AccountBill', false],
])('a quotation that was printed leaves %s', (_, more, goOn, screen, mayCopy = true) => {
  storeSession();
  if (mayCopy) grant('ReportQuote', 'EDIT');
  // The print reports its end at once, so the step that follows printing runs inside the answer to
  // `QuoteNew`.
  vi.spyOn(controller('ReportQuote'), 'handleSetViewPrint').mockImplementation((_, printed) => printed?.(null, null));
  controller('App').init('AccountBill', {
    accountBill: { account_bill_account: account },
    billNew: { ...bill, ...more },
  });
  answerPeople();
  controller('AccountBill').handleSetViewReportQuote();
  click('Proceed');
  controller('Loading').removeViewFullscreen();
  goOn();
  answer('QuoteNew', { quote_new_quote_uuid: 'Q1' });
  expect(main.navigation.cache.currentController).toBe(screen);
});

test('its own tab asks again for people who could not be read: without a patient, a bill cannot even be saved', () => {
  storeSession();
  controller('App').init('AccountBill', { accountBill: { account_bill_account: account }, billNew: bill });
  lastRequest('MedicalSchemeDependentList').refuse();
  click('Info', find(document, '#menu-qov-sub-items'));
  expect(requestsFor('MedicalSchemeDependentList')).toHaveLength(2);
  answerPeople();
  expect(controller('BillInfo').isSettled()).toBe(true);
  click('Info', find(document, '#menu-qov-sub-items'));
  // Once a patient is settled, choosing the tab reads nothing: the count stays at the two
  // requests, one refused and one answered.
  expect(requestsFor('MedicalSchemeDependentList')).toHaveLength(2);
});
