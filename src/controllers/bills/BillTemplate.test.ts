/*
 * Drives the template manager through its page with prepared server answers. One test checks that
 * editing opens the template as it is now, the other which lines modifier 0004 counts in the
 * posted template after an edit.
 */
import { expect, test } from 'vitest';
import type { Data } from '../../models';
import { click, enter, grant, host, storeSession } from '../../test/page';
import { answer, lastRequest } from '../../test/server';
import { find, findAll } from '../../toolkit';
import { controller } from '../../utils';

test('a template is edited as a colleague has left it, on whichever page it is by then', () => {
  // The id is the length of the name, so Flu and RSV are both template 3, renamed in between,
  // while Winter is 6.
  const answerPage = (...names: string[]) =>
    answer('BillTemplateList', {
      bill_template_list_result: names.map((bill_template_name) => ({
        bill_template_id: bill_template_name.length,
        bill_template_name,
      })),
    });
  storeSession();
  grant('BillTemplate', 'EDIT');
  controller('BillTemplate').handleSetView({ el: host() });
  answerPage('Flu');
  click('Flu');
  click('Edit Template');
  // None of these ten has id 3, so the search has to go on to the next answer.
  answerPage(...Array<string>(10).fill('Winter'));
  answerPage('RSV');
  expect(find(document, '#bill_template_name')).toHaveProperty('value', 'RSV');
});

/**
 * The uuid equals the code, so the posted uuids can be compared with codes.
 */
const line = (bill_item_code: string, bill_item_modifier?: Data<'Modifier'>) => ({
  bill_item_code,
  bill_item_uuid: bill_item_code,
  bill_item_modifier,
});
const added = { modifier_is_exclusion: true };
/** As saved from a bill to which the last procedures were added after 0004. */
const bill_template_procedure = [
  line('0190'),
  line('0255'),
  line('0011', { ...added, modifier_0011: true }),
  line('0004', { ...added, modifier_0004: true, modifier_counted: ['0255'] }),
  line('0300'),
  line('0307'),
];

function remove(code: string): void {
  const row = findAll(document, '#billinfo-invoiceitem .bill-item').find((el) => el.dataset.line === code);
  find(row ?? document, '[data-click]').click();
  click('Delete Item');
}

// 0004 was saved counting 0255 alone, though 0300 and 0307 follow it. A new name or quantity, or
// the loss of a line that is no procedure, keeps that. Removing 0307 makes it count afresh, and
// 0300 comes in.
test.each([
  ['a new name', ['0255'], () => enter({ bill_template_name: 'RSV' })],
  ['a new quantity', ['0255'], () => enter({ bill_item_qty: '2' })],
  ['a consultation less', ['0255'], () => remove('0190')],
  ['a timed line less', ['0255'], () => remove('0011')],
  ['a procedure less', ['0255', '0300'], () => remove('0307')],
])('with %s, 0004 of a template counts %s', (_, counted, edit) => {
  storeSession();
  grant('BillTemplate', 'EDIT');
  controller('BillTemplate').handleSetView({ el: host() });
  const template = { bill_template_id: 1, bill_template_name: 'Flu', bill_template_procedure };
  // Needed twice: for the manager's list, and for the fresh read that editing starts.
  const answerList = () => answer('BillTemplateList', { bill_template_list_result: [template] });
  answerList();
  click('Flu');
  click('Edit Template');
  answerList();
  lastRequest('ModifierExclusion').answer([{ modifier_exclusion_code: '0190' }]);
  edit();
  click('Update Template');
  const posted = [...new URLSearchParams(lastRequest('BillTemplateEdit').body)];
  expect(posted.filter(([name]) => name.includes('modifier_counted')).map(([, uuid]) => uuid)).toEqual(counted);
});
