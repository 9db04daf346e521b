/*
 * Drives the screens for stored payments, drafts, journals and movements through the page, and
 * answers their requests by hand. A test opens a screen, types or clicks, then settles a request
 * with `answer` or `refuse` and looks at the texts, the fields sent or the number of requests.
 * What is still unanswered stays open, which is how late, failed and half-loaded answers are
 * played. The order of steps is therefore part of what is tested. The small builders at the top
 * make rows whose ids can be recognised in the expectations.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import type { TypeName } from '../../models';
import type { StoredLine } from '../../models/bills/lines';
import type { LoggedPay, PayRow } from '../../models/payments/stored';
import { click, consoleLines, enter, grant, host, storeSession, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { find, findAll } from '../../toolkit';
import { controller, newController } from '../../utils';
import { views } from '../../views';
import { main } from '../shell/main';
import { describePayHeader } from './payRows';

/**
 * A range of one day, the same day that `stored` puts on its payments.
 */
const DAY = { payment_filter_start_date: '2024-03-07', payment_filter_end_date: '2024-03-07' };

/**
 * `more` replaces whole fields and does not merge into them: passing `pay_pay` with only a total
 * takes away the `u1` id as well.
 */
const stored = (id: number, more: PayRow = {}): PayRow => ({
  pay_id: id,
  pay_pay: { pay_uuid: `u${id}`, pay_total: id },
  pay_meta: { pay_meta_pay_uuid: `REF${id}`, pay_meta_dos: '2024-03-07', pay_meta_method: 'Cash' },
  ...more,
});

/**
 * The amounts are texts. By default nothing of the 80 is left unallocated; a draft given `'40'` is
 * half allocated and must fail the check before sending.
 */
const draft = (uuid: string, pay_unallocated = '0'): LoggedPay => ({
  pay_new_cache_uuid: uuid,
  pay_new_pay: { pay_total: '80', pay_unallocated },
});

/**
 * The total is fixed at 500 whatever the shares are, so a test that shows 500 where a paid or owed
 * amount belongs would stand out.
 */
const line = (id: number, scheme: number, patient: number, more: StoredLine = {}): StoredLine => ({
  bill_item_id: id,
  bill_item_code: `019${id}`,
  bill_item_total: 500,
  bill_item_scheme_liable: scheme,
  bill_item_patient_liable: patient,
  ...more,
});

/**
 * Looked up on each call, so that it finds rows drawn since the last one.
 */
const switches = () => findAll<HTMLInputElement>(document, '.pay-row [role="switch"]');
const typeInto = (row: number, values: Record<string, string>) => enter(values, findAll(document, '.pay-item')[row]);

beforeEach(() => storeSession());

describe('the payment log', () => {
  // Each argument answers one request, in order. A page of ten is followed by a request for the
  // next and a shorter one ends the list, so `openLog(ten(1))` leaves a request open while
  // `openLog([draft('a')])` does not.
  function openLog(...pages: LoggedPay[][]) {
    const onPick = vi.fn();
    newController('PaymentFilter').handleSetView({ el: host(), paymentFilter: DAY }, onPick);
    for (const pay_list_results of pages) answer('PayList', { pay_list_results });
    return onPick;
  }
  const ten = (from: number) => Array.from({ length: 10 }, (_, i) => stored(from + i));

  test('counts its rows over all pages, and filters those that come later too', () => {
    const onPick = openLog(ten(1), ten(11));
    click('REF15');
    expect(onPick).toHaveBeenCalledWith(null, stored(15));
    // The position counts from 0 over both pages, so 11 is the second row of the second page:
    // payment 12.
    switches()[11]?.click();
    expect(controller('PayList').selection.rows).toEqual([stored(12)]);
    expect(texts('#paymentfilter-action, #bulk-submit')).toHaveLength(1);

    enter({ paymentfilter_filter_state: 'Incomplete' });
    // Two pages of ten were read, so the third starts at 20. Filtering must not restart the count,
    // although it hides all the rows so far.
    expect(lastRequest('PayList').fields.pay_list_current_ctx).toBe('20');
    answer('PayList', { pay_list_results: [stored(21), draft('a')] });
    expect(texts('.pay-row')).toEqual([expect.stringMatching(/Incomplete Payment.*R80\.00/)]);
    expect(texts('#paymentfilter-action')).toEqual([]);
  });

  test('shows only the incomplete ones still to whoever comes back from one of them, until the next search', () => {
    const rows = [draft('a'), stored(1), draft('b')];
    const openAgain = openLog(rows);
    // Picking a row opens the log anew for the same day, as coming back from a payment would.
    openAgain.mockImplementation(() =>
      controller('PaymentFilter').handleSetView({ el: host(), paymentFilter: DAY }, vi.fn()),
    );
    const answerRows = () => {
      answer('PayList', { pay_list_results: rows });
      return [texts('.pay-row').length, texts('option:checked')];
    };
    enter({ paymentfilter_filter_state: 'Incomplete' });
    click('Incomplete Payment');
    // Removes the first child of `#app`, so that rows of the earlier drawing are not counted with
    // the new ones.
    find(document, '#app > *').remove();
    expect(answerRows()).toEqual([2, ['Incomplete Payments']]);
    click('Search');
    // A search pressed by the user drops the remembered filter, so all three rows return.
    expect(answerRows()).toEqual([3, ['All']]);
  });

  describe('"Select All", pressed while rows are still to come,', () => {
    const selectAll = () => find<HTMLInputElement>(document, '#paymentfilter_select_all');
    const submit = () => find<HTMLButtonElement>(document, '#bulk-submit');
    const filterBy = (state: string) => enter({ paymentfilter_filter_state: state });
    const selected = () => controller('PayList').selection.rows;

    // Columns: what happens between pressing and the last page, how many rows end up selected, and
    // whether the box is still ticked. The pages hold 10, 10 and 2 rows, hence 22, or 21 with one
    // switched off. Two of them are drafts. Once the filter is gone the two stay selected, but the
    // box is unticked because stored rows are in view again.
    test.each<[string, () => void, number, boolean]>([
      ['takes those too', () => {}, 22, true],
      ['leaves out a row that is switched off', () => switches()[0]?.click(), 21, false],
      ['takes the drafts alone once a filter has shown only them', () => filterBy('Incomplete'), 2, true],
      ['does so after the filter is gone', () => ['Incomplete', 'Default'].forEach(filterBy), 2, false],
      ['takes none once it is switched off', () => selectAll().click(), 0, false],
    ])('%s', (_, meanwhile, count, isAll) => {
      // The draft takes the place of payment 1, so the page still has ten rows and another is
      // asked for.
      openLog([draft('a'), ...ten(1).slice(1)]);
      selectAll().click();
      meanwhile();
      answer('PayList', { pay_list_results: ten(11) });
      // While pages are outstanding, a selection that is waiting for them must not be sent. With
      // nothing selected there is nothing to wait for.
      expect(submit().disabled).toBe(count > 0);
      answer('PayList', { pay_list_results: [stored(21), draft('b')] });
      expect([selected().length, selectAll().checked, submit().disabled]).toEqual([count, isAll, false]);
    });

    // `select` runs before the test's own press of "Select All", and the last column is what
    // remains once loading fails.
    test.each<[string, () => void, LoggedPay[]]>([
      ['nothing', () => {}, []],
      ['only what had been selected by hand', () => switches()[0]?.click(), [draft('a')]],
      [
        'only that, though it was pressed again after a row was switched off,',
        () => {
          // The first row is chosen by hand, then all, then the second row is taken out. The
          // failure must go back to the choice by hand, not to the state just before the last
          // press.
          switches()[0]?.click();
          selectAll().click();
          switches()[1]?.click();
        },
        [draft('a')],
      ],
      [
        'nothing, if it was switched off meanwhile,',
        () => {
          // Switching everything off clears the choice by hand too, so there is nothing to go back
          // to.
          switches()[0]?.click();
          selectAll().click();
          selectAll().click();
        },
        [],
      ],
    ])('leaves %s selected if they cannot be read: a part must not be sent for the whole', (_, select, left) => {
      openLog([draft('a'), ...ten(1).slice(1)]);
      select();
      selectAll().click();
      // Plays a request that is never answered, with one page read and more still to come.
      lastRequest('PayList').ontimeout?.();
      expect([selected(), texts('#paymentfilter-selectall')]).toEqual([left, []]);
      // `left` has one row or none, so its length is also the number of submit buttons expected.
      expect([texts('#bulk-submit').length, submit().disabled]).toEqual([left.length, false]);
      const reason = 'Not everything could be loaded. Please try again.';
      expect([texts('#paylist > .message'), consoleLines()]).toEqual([[reason], [reason]]);
    });
  });

  test.each([
    ['all payments are there', () => answer('PayList', { pay_list_results: [stored(11)] }), 1],
    ['some could not be read', () => lastRequest('PayList').refuse(), 0],
  ])('says that there is no draft only once it knows: %s', (_, end, notes) => {
    openLog(ten(1));
    enter({ paymentfilter_filter_state: 'Incomplete' });
    // None of the ten rows is a draft, but the next page is still open and might bring one.
    expect(texts('#paymentfilter-none')).toEqual([]);
    end();
    expect(texts('#paymentfilter-none')).toHaveLength(notes);
  });

  test('is read for the typed dates whatever the location, and says when it is empty', () => {
    main.location = '2';
    openLog();
    expect(lastRequest('PayList').fields).toMatchObject({ pay_list_start_date: '2024-03-07', pay_list_cache: 'true' });
    // The request is unanswered here, so an empty list cannot be claimed yet.
    expect(texts('#paymentfilter-none')).toEqual([]);
    answer('PayList', { pay_list_results: [] });
    expect(texts('#paymentfilter-none')).toEqual(['No Results Found For Selected Search Criteria.']);
  });

  test('sends each selected draft once, and can be tried again after a failed check', () => {
    grant('BulkSubmitPayment', 'DO');
    openLog([draft('a'), stored(1), draft('half', '40')]);
    switches()[0]?.click();
    find(document, '#paymentfilter_select_all').click();
    // Everything is selected, including the half-allocated draft, so the check stops the whole
    // batch and nothing is sent.
    click('Bulk Submit');
    expect(texts('dialog').join()).toContain('Payment Not Fully Allocated.');
    expect(requestsFor('BulkSubmit')).toEqual([]);

    click('Go Back');
    switches()[2]?.click();
    click('Bulk Submit');
    // The second press comes before an answer and must not send the drafts twice.
    click('Bulk Submit');
    expect(requestsFor('BulkSubmit')).toHaveLength(1);
    // The stored payment is still selected, but only drafts have a cache id to send, so `a` is
    // alone.
    const sent = Object.entries(lastRequest('BulkSubmit').fields).filter(([name]) => name.endsWith('cache_uuid]'));
    expect(sent.map(([, uuid]) => uuid)).toEqual(['a']);

    lastRequest('BulkSubmit').refuse('Claim 7 has changed.');
    expect(consoleLines().join()).toContain('Claim 7 has changed.');
    expect(texts('dialog').join()).not.toContain('Submitted');
    // One request opened the log and the other reads it again after the refusal.
    expect(requestsFor('PayList')).toHaveLength(2);
  });

  test('counts the drafts that were stored, though the answer lists none', () => {
    grant('BulkSubmitPayment', 'DO');
    openLog([draft('a'), draft('b')]);
    find(document, '#paymentfilter_select_all').click();
    click('Bulk Submit');
    // The answer names no payments, so the 2 in the dialog has to come from what was sent.
    answer('BulkSubmit', null);
    expect(texts('dialog').join()).toContain('Sent To The Server : 2');
  });

  test('drops the list of an earlier search when the next one is refused by its dates', () => {
    openLog(ten(1));
    // With the start on 2024-03-07, this end is one day past a full year.
    enter({ payment_filter_end_date: '2025-03-08' });
    click('Search');
    // This answers the second page of the earlier search, after the new one was refused. It must
    // not bring the old rows back.
    answer('PayList', { pay_list_results: [stored(11)] });
    expect(texts('#paymentfilter-validation')).toEqual(['Date range longer than a year.']);
    expect(texts('.pay-row, #paymentfilter-selectall')).toEqual([]);
  });
});

test.each(['Payment', 'Journal'] as const)('a failed %s search says so, and draws no table', (type) => {
  newController(`${type}Search`).handleSetView({ el: host() }, vi.fn());
  // The form's field names are in lower case, as in `payment_search_criteria`.
  enter({ [`${type.toLowerCase()}_search_criteria`]: 'x' });
  click('Search');
  lastRequest(`${type}Search`).refuse();
  expect(texts('#search-validation')).toEqual(['The search could not be completed. Please try again.']);
  expect(texts('.row')).toEqual([]);
});

// In floating point 0.1 and 0.2 add up to slightly more than 0.3, so the totals show whether the
// sum is rounded to the cent.
test("a report's rows show what was paid on each line, escape a reference, and sum to the cent", () => {
  const el = host();
  const payments = [
    stored(1, {
      pay_pay: { pay_total: 0.1 },
      pay_meta: { pay_meta_pay_uuid: '<b>' },
      pay_account_uuid: ['1@000101', '2@000101', '1@000102'],
      pay_item: [line(1, 0, 0, { bill_item_pay_total: 0.1 })],
    }),
    stored(2, { pay_pay: { pay_total: 0.2 } }),
  ];
  const { listItemReport, listItemReportHeaddings } = views.PayList;
  controller('PayList').setViewListReportCustom(
    el,
    payments,
    `${listItemReport}<li>%tmp_pay_item%</li>`,
    listItemReportHeaddings,
  );
  controller('PayList').setViewListReportTotals(el, payments);
  // The skipped places are the headings and the second payment, so the paid line must sit directly
  // beneath its own payment.
  const [, first, paidLine, , totals] = texts('.row', el);
  // `<b>` is found in the text only if it was escaped; as markup it would be an element and leave
  // no text.
  expect(first).toMatch(/<b>.*000101, 000102R0\.10$/);
  expect(paidLine).toMatch(/^0191.*R 0\.10$/);
  expect(totals).toMatch(/Patient Pay: 0\.30R0\.30$/);
});

test("a payment's header adds its two shares, and hides one below a rand", () => {
  // No type is given, so the status falls back to the private text.
  expect(describePayHeader({ pay_pay: { pay_scheme_liable: '0.75', pay_patient_liable: '250' } })).toMatchObject({
    tmp_pay_total: 'R250.75',
    tmp_show_pay_scheme_liable: 'display-none',
    tmp_show_pay_patient_liable: '',
    tmp_pay_status_type_description: '%stringz_app_privatepatientpay%',
  });
});

test('a late deletion is not announced over another payment', () => {
  grant('Payment', 'EDIT');
  controller('App').init('Pay', { pay: stored(1) });
  click('Delete Payment');
  click('Delete Payment');
  // The other payment is opened while the deletion is unanswered, so the answer arrives for a
  // screen that has been left.
  controller('App').init('Pay', { pay: stored(2) });
  answer('PayDelete', {});
  expect(texts('dialog')).toEqual([]);
});

describe('a new journal', () => {
  // The third line gets no amount in any of these tests, so it must not appear in what is posted.
  // The type and its description are joined to `Other - Goodwill` when sent.
  function openJournal() {
    const journal_type = { journal_type_description: 'Other', journal_type_other_description: 'Goodwill' };
    controller('App').init('Journal', { journal: { journal_type, journal_bill: { bill_bill: { bill_uuid: 'b1' } } } });
    answer('BillItemList', { bill_item_list_results: [line(1, 0, 50), line(2, 30, 0), line(3, 0, 9)] });
  }

  test('posts the lines with an amount, their shares as read, and their sum in whole cents', () => {
    openJournal();
    typeInto(0, { pay_item_total: '10.10' });
    // One entry that is not a number holds back the whole journal, not just its line.
    typeInto(1, { pay_item_total: '20.2x' });
    click('Save Journal');
    expect(requestsFor('JournalAdd')).toEqual([]);

    typeInto(1, { pay_item_total: '20.20' });
    click('Save Journal');
    const { fields } = lastRequest('JournalAdd');
    // Added in cents, 1010 and 2020 make 3030, sent as 30.3. Index 1 is the second line, with its
    // scheme share of 30 unchanged by the amount typed.
    expect(fields).toMatchObject({
      'journal_add_journal[journal_total]': '30.3',
      'journal_add_meta[journal_meta_type]': 'Other - Goodwill',
      'journal_add_allocate[1][journal_item_id]': '2',
      'journal_add_allocate[1][journal_item_scheme_liable]': '30',
      'journal_add_allocate[1][journal_item_total]': '20.2',
    });
    // No entry for the line without an amount, and none of the fields that serve only the display.
    expect(Object.keys(fields).filter((name) => /allocate\[2\]|tmp_|total_journal/.test(name))).toEqual([]);
  });

  test('left open overnight is dated on the day on which it is posted', () => {
    // Months count from 0, so 5 is June.
    vi.setSystemTime(new Date(2024, 5, 1, 17));
    openJournal();
    vi.setSystemTime(new Date(2024, 5, 2, 8));
    // The page is used after the clock has moved and before the date is read, which gives the form
    // an occasion to notice the new day.
    typeInto(0, { pay_item_total: '10' });
    expect(texts('#journaladd-wrapper dd')[0]).toBe('2024-06-02');
    click('Save Journal');
    expect(lastRequest('JournalAdd').fields['journal_add_meta[journal_meta_dos]']).toBe('2024-06-02');
  });

  test('that is refused is tried again with its type, and with the amounts of the lines that have not changed', () => {
    openJournal();
    for (const row of [0, 1]) typeInto(row, { pay_item_total: '10' });
    click('Save Journal');
    lastRequest('JournalAdd').refuse();
    click('Try Again');
    // The first line now owes 40 instead of 50, so its typed amount is dropped. The second is as
    // before and keeps its 10, which makes the total 10 and puts item 2 at index 0.
    answer('BillItemList', { bill_item_list_results: [line(1, 0, 40), line(2, 30, 0)] });
    click('Save Journal');
    expect(requestsFor('JournalAdd')).toHaveLength(2);
    expect(lastRequest('JournalAdd').fields).toMatchObject({
      'journal_add_journal[journal_total]': '10',
      'journal_add_meta[journal_meta_type]': 'Other - Goodwill',
      'journal_add_allocate[0][journal_item_id]': '2',
    });
  });

  test('that is answered without its id is not shown as stored, and is not sent again', () => {
    openJournal();
    typeInto(0, { pay_item_total: '10' });
    click('Save Journal');
    // There is a total but no id, so it cannot be told whether the journal was stored. That must
    // lead to the `.spent` note, without an offer to try again.
    answer('JournalAdd', { journal_add_journal: { journal_total: 10 } });
    expect(texts('#debug').join()).toContain('It is not known whether this was stored.');
    expect(texts('dialog')).toEqual([]);
    expect(texts('.spent, .refused')).toEqual([expect.stringContaining('Sends Only Once')]);
    // Calls the handler directly, going past whatever the page still offers, to show that a second
    // save sends nothing.
    controller('AllocateNew').handleDoSaveAllocatePlainInputUi();
    expect(requestsFor('JournalAdd')).toHaveLength(1);
  });
});

test('a movement posts only its changed lines, none with an emptied cell, and Undo drops every edit', () => {
  const financial_movement_claims = { bill_uuid: 'b1', claim_number: '777712' };
  controller('App').init('FinancialMovement', { financialMovement: { financial_movement_claims } });
  const serveLines = () =>
    answer('BillItemList', { bill_item_list_results: [line(1, 100, 0), line(2, 100.05, 50.05)] });
  serveLines();
  click('Shift To Patient');
  click('Undo');
  // Undo reads the lines again instead of reversing edits, so they have to be served once more.
  serveLines();
  typeInto(1, { pay_item_total_scheme: '3' });
  typeInto(1, { pay_item_total_scheme: '' });
  // An emptied cell is not reported while typing, only when the movement is saved.
  expect(texts('#allocatenew-validation').join()).toBe('');
  click('Save Movement');
  expect(texts('#allocatenew-validation')).toEqual(['Invalid input, number required.']);
  typeInto(1, { pay_item_total_scheme: '33.33' });
  click('Save Movement');
  const sent = Object.entries(lastRequest('FinancialMovementAdd').fields).filter(([name]) =>
    /item_(id|total_[sp])|tmp_/.test(name),
  );
  // The second line holds 100.05 and 50.05, together 150.10. With 33.33 left to the scheme, the
  // patient gets 116.77. The shares as read go along, and the untouched first line is absent. The
  // filter also lets `tmp_` names through, so one that was sent would break the match.
  expect(sent.map(([, value]) => value)).toEqual(['2', '33.33', '116.77', '100.05', '50.05']);
});

test.each<[string, () => void, TypeName, string]>([
  ['payment', () => controller('Payment').handleSetViewPaymentFilter(), 'PayList', 'pay_list_start_date'],
  ['EDI', () => controller('App').init('EdiLog'), 'EdiFilter', 'edi_filter_start_date'],
])('the %s log, left open overnight, is searched for the new day', (_, open, type, start) => {
  vi.setSystemTime(new Date(2024, 5, 1, 17));
  controller('App').init('Payment');
  open();
  // Settles the open queries for doctors with an empty list before the log's own request is looked
  // at.
  for (const doctors of requestsFor('PracticeContact')) doctors.answer({ practice_contact_result: [] });
  expect(lastRequest(type).fields[start]).toContain('2024-06-01');
  vi.setSystemTime(new Date(2024, 5, 2, 8));
  // Any click will do: the log has to notice the new day by itself and search again without a
  // press of "Search".
  document.body.click();
  expect(lastRequest(type).fields[start]).toContain('2024-06-02');
});
