/*
 * Checks how the bill in progress shapes a code search, by running the search and reading the
 * fields of the last request. The bill is opened first, because the search reads it when the
 * request is built.
 */
import { expect, test, vi } from 'vitest';
import { lastRequest } from '../../test/server';
import { controller } from '../../utils';
import { openBill } from '../bills/billInProgress';

test.each([
  ['no bill', null, '11'],
  ['a private bill', {}, '11'],
  ['a bill with a scheme', { bill_new_medical_scheme: { medical_scheme_med_number: '22' } }, '22'],
])('with %s in progress, procedures and lab codes are searched in the right tariff', (_name, bill, number) => {
  // The first case passes null and opens no bill, so the caller's 11 must survive.
  if (bill) openBill(bill);
  controller('ProcedureSearch').handleProcedureSearchReq({ procedure_search_medical_scheme_number: '11' }, vi.fn());
  controller('LabCodeSearch').handleLabCodeSearchReq({ lab_code_search_medical_scheme_number: '11' }, vi.fn());
  expect(lastRequest('ProcedureSearch').fields).toEqual({ procedure_search_medical_scheme_number: number });
  // Lab codes keep the caller's 11 even where the bill's scheme turns the procedure search to 22.
  expect(lastRequest('LabCodeSearch').fields).toEqual({ lab_code_search_medical_scheme_number: '11' });
});

test('a bill dated last year has the codes of the add screens at that year’s tariff', () => {
  // The date is worked out from today, so it falls in the previous year whenever the test runs.
  openBill({ bill_new_bill_meta: { bill_meta_dos: `${new Date().getFullYear() - 1}-12-31` } });
  controller('ProcedureSearch').handleProcedureSearchReq({ procedure_search_criteria: '0190' }, vi.fn());
  expect(lastRequest('ProcedureSearch').fields.procedure_search_old_value).toBe('true');
});
