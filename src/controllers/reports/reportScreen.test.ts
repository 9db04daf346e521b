import { beforeEach, expect, test } from 'vitest';
import type { TypeName } from '../../models';
import { click, storeSession } from '../../test/page';
import { lastRequest } from '../../test/server';
import { controller } from '../../utils';

beforeEach(() => {
  storeSession();
  controller('App').init('Report');
});

test.each<[string, TypeName, string[]]>([
  ['Age Analysis', 'ReportAgeAnalysis', ['report_age_analysis_claims', 'report_age_analysis_bill']],
  ['Transaction Age', 'ReportTransactionAge', ['report_transaction_age_claims', 'report_transaction_age_bill']],
  ['Monthly Transactions', 'ReportTransactionMonth', ['report_transaction_month_bill']],
  ['Bills Per Day', 'ReportTransaction', ['report_transaction_bill']],
  ['User Logs', 'ReportUserLog', ['report_user_log_log']],
])('%s opens with its lists empty', (title, type, lists) => {
  click(title);
  click('Generate Report');
  expect(lastRequest(type).fields).toMatchObject(Object.fromEntries(lists.map((name) => [name, ''])));
});
