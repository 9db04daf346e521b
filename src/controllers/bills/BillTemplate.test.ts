import { expect, test } from 'vitest';
import { click, grant, host, storeSession } from '../../test/page';
import { answer } from '../../test/server';
import { find } from '../../toolkit';
import { controller } from '../../utils';

test('a template is edited as a colleague has left it, on whichever page it is by then', () => {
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
  answerPage(...Array<string>(10).fill('Winter'));
  answerPage('RSV');
  expect(find(document, '#bill_template_name')).toHaveProperty('value', 'RSV');
});
