/*
 * Checks how the search boxes for procedures, medicines and diagnoses treat codes that are entered
 * faster than the server answers. One suite runs for each of the three boxes. A test types into
 * the box, then answers the fake requests by hand, in whatever order and at whatever moment it is
 * about. What the screen's callback hands over gathers in the shared `added`, which has to be
 * emptied before each run. The last tests open whole screens instead, and check that nothing is
 * sent while a code is unsettled.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { click, consoleLines, enter, grant, host, storeSession, texts } from '../../test/page';
import { answer, type FakeRequest, lastRequest, requests, requestsFor } from '../../test/server';
import { find } from '../../toolkit';
import { controller, newController } from '../../utils';
import type { Line } from '../bills/lines';

type SearchType = 'ProcedureSearch' | 'MedicineSearch' | 'DiagnosisSearch';

/**
 * Builds an answer from the search type alone: 'ProcedureSearch' with '0190' gives
 * `procedure_search_results` holding one row, with `procedure_id` 1 and `procedure_code` '0190'.
 * Without codes the list is empty, which stands for a search that found nothing.
 */
const rowsOf = (type: string, codes: string[]) => {
  const word = type.replace('Search', '').toLowerCase();
  const rows = codes.map((code, i) => ({ [`${word}_id`]: i + 1, [`${word}_code`]: code }));
  return { [`${word}_search_results`]: rows };
};

/**
 * Answers this one request and leaves the others open, so a test decides the order of the answers.
 * Without a request it does nothing, and only the expectations after it would show that.
 */
const finds = (request: FakeRequest | undefined, ...codes: string[]) =>
  request?.answer(rowsOf(request.type ?? '', codes));

/** Types a code, and Enter at once. */
function type(id: string, text: string): void {
  const box = find<HTMLInputElement>(document, `#${id}`);
  // Late rows are offered only if the box is empty and the focus is on it or lost, so where the
  // focus stands is part of what is tested.
  box.focus();
  enter({ [id]: text });
  // `requestSubmit` raises the submit event as Enter does; `submit()` would bypass the handlers.
  box.form?.requestSubmit();
}

/**
 * All the names stand in one element, joined by commas, so two codes give one string such as
 * '0910, 01'.
 */
const notAdded = () => texts('[role="alert"] b');
/** What was held back by a dialog follows once the dialog's own answer is through. */
const settled = () => new Promise((done) => setTimeout(done));

let added: (string | undefined)[] = [];

const boxes: { id: string; search: SearchType; open(el: HTMLElement): void }[] = [
  {
    id: 'billitem_search',
    search: 'ProcedureSearch',
    open: (el) =>
      newController('BillItemNew').handleSetViewInput({ el, bill: () => ({}) }, (_, lines) =>
        added.push(...lines.map((line) => line.bill_item_code)),
      ),
  },
  {
    id: 'scriptitem_search',
    search: 'MedicineSearch',
    open: (el) =>
      newController('ScriptItemNew').handleSetViewInput({ el }, (_, items) =>
        added.push(...items.map((item) => item.script_item_code)),
      ),
  },
  {
    id: 'diagnosis_search',
    search: 'DiagnosisSearch',
    open: (el) =>
      newController('DiagnosisNew').handleSetViewInput({ el }, (_, list) => {
        // This callback gets the whole list each time, not just the new rows. Pushing would count
        // the earlier ones twice.
        added = (list ?? []).map((row) => row.diagnosis_code);
      }),
  },
];

describe.each(boxes)('$id', ({ id, search, open }) => {
  const box = () => find<HTMLInputElement>(document, `#${id}`);

  beforeEach(() => {
    added = [];
    open(host());
  });

  test('an early Enter frees the box, and the codes come in the order typed, whatever has the focus by then', () => {
    for (const code of ['0190', '4188', '1232']) {
      type(id, code);
      expect(box().value).toBe('');
    }
    expect(texts('[role="status"]')).toEqual(['Loading 0190, 4188, 1232']);
    const elsewhere = host().appendChild(document.createElement('input'));
    elsewhere.focus();
    // The requests come in the order made, so they can be answered out of turn: third, first,
    // second.
    const [first, second, third] = requestsFor(search);
    finds(third, '1232');
    // Two rows come, but '0190' is exactly the text typed, so it is taken without a question.
    // '1232' is answered as well, yet has to wait behind '4188'.
    finds(first, '0190', '01901');
    expect(added).toEqual(['0190']);
    // This one answer releases two codes: its own and the one held up behind it.
    finds(second, '4188');
    expect(added).toEqual(['0190', '4188', '1232']);
    expect([document.activeElement, texts('[role="status"]'), notAdded()]).toEqual([elsewhere, [], []]);
  });

  test('several rows that come late are offered if nothing has been typed since', () => {
    type(id, '019');
    // Neither row equals '019' and there is more than one, so no choice can be made for the user.
    // The text goes back into the box, with the focus on the first row.
    finds(lastRequest(search), '0190', '0191');
    expect([box().value, texts('.cell-code'), added]).toEqual(['019', ['0190', '0191'], []]);
    expect(document.activeElement?.textContent).toContain('0190');
    // The `{}` leaves open which code cells are still on the page after the pick.
    click('0191');
    expect([box().value, texts('.cell-code'), added, notAdded()]).toMatchObject(['', {}, ['0191'], []]);
  });

  // The third member is the name expected in the note; it is '0910' unless given, as for the
  // failure, which adds its reason.
  test.each<[string, () => void, string?]>([
    ['finds nothing', () => finds(lastRequest(search))],
    ['fails', () => lastRequest(search).ontimeout?.(), '0910 (search failed)'],
    [
      'leaves a choice, after more was typed',
      () => {
        // A single character is too short to be searched for, so the last request is still the one
        // for '0910'.
        enter({ [id]: '4' });
        finds(lastRequest(search), '09101', '09102');
      },
    ],
    [
      'leaves a choice, after the user has gone on',
      () => {
        host().appendChild(document.createElement('input')).focus();
        finds(lastRequest(search), '09101', '09102');
      },
    ],
  ])('a code whose search %s is named until it is settled', (_, end, named = '0910') => {
    type(id, '0910');
    end();
    expect([added, notAdded(), texts('.cell-code')]).toEqual([[], [named], []]);
    type(id, '4188');
    // Another code that arrives must not clear the note; only '0910' itself does, further down.
    finds(lastRequest(search), '4188');
    expect(notAdded()).toEqual([named]);
    type(id, '0910');
    finds(lastRequest(search), '0910');
    expect([added, notAdded()]).toEqual([['4188', '0910'], []]);
  });

  test('a code that is picked after all is no longer named, however it was typed', () => {
    // The second text has a comma of its own, so the names must be kept apart as entries and not
    // split out of the joined note.
    for (const text of ['j06.9', 'cold, acute']) {
      type(id, text);
      finds(lastRequest(search));
    }
    expect(notAdded()).toEqual(['j06.9, cold, acute']);
    type(id, 'cold, acute');
    // The only row found is taken although its code differs from the text. That settles the typed
    // text 'cold, acute' as well as 'J00'.
    finds(lastRequest(search), 'J00');
    enter({ [id]: 'J06' });
    finds(lastRequest(search), 'J06.8', 'J06.9');
    // The text searched for was 'J06', but the code picked is compared too, without regard to
    // case, and so 'j06.9' leaves the note.
    click('J06.9');
    expect([added, notAdded()]).toEqual([['J00', 'J06.9'], []]);
  });

  test('earlier hits stay until the next answer, and no Enter takes one of them', () => {
    enter({ [id]: '0190' });
    finds(lastRequest(search), '0190');
    enter({ [id]: '0191' });
    expect(texts('[inert] .cell-code')).toEqual(['0190']);
    // The row on show belongs to '0190', while the box says '0191', which has no answer yet. Enter
    // must send '0191' to wait, not take the old row.
    box().form?.requestSubmit();
    expect([added, texts('.cell-code')]).toEqual([[], []]);
    finds(lastRequest(search), '0191');
    expect(added).toEqual(['0191']);

    enter({ [id]: '0192' });
    finds(lastRequest(search), '0192');
    enter({ [id]: '01929' });
    // An empty answer clears the earlier hits too, as they do not belong to '01929'.
    finds(lastRequest(search));
    expect(texts('[id$="new-result"] .cell-code')).toEqual([]);
  });

  test('a search that failed says so while its text stands, and Enter makes it again', () => {
    enter({ [id]: '0190' });
    lastRequest(search).refuse();
    expect([texts('.loading-failure').length, consoleLines()]).toEqual([1, []]);
    // A failed lookup is not reused: Enter starts a new request, and that is the one answered
    // next.
    box().form?.requestSubmit();
    finds(lastRequest(search), '0190');
    expect([added, texts('.loading-failure')]).toEqual([['0190'], []]);
  });

  test('searches that failed while the user was elsewhere leave one note', () => {
    host().appendChild(document.createElement('input')).focus();
    // Each failure leaves its own listener for the box's next focus. Both then draw, but each
    // drawing replaces the one before, so a single note remains.
    for (const text of ['0190', '0191']) {
      enter({ [id]: text });
      lastRequest(search).refuse();
    }
    box().focus();
    expect(texts('.loading-failure').length).toBe(1);
  });

  test('an Enter after an empty answer, or for too short a text, names it too; the user can close that', () => {
    enter({ [id]: '0910' });
    finds(lastRequest(search));
    box().form?.requestSubmit();
    // Two characters are below the shortest search of three, so no request is made and the code is
    // named at once. The blank after it is ignored.
    type(id, '01');
    type(id, ' ');
    expect([box().value.trim(), notAdded()]).toEqual(['', ['0910, 01']]);
    click('Close');
    expect(notAdded()).toEqual([]);
  });

  test('a row that is picked waits for the codes typed before it', () => {
    type(id, '0190');
    enter({ [id]: '4188' });
    finds(lastRequest(search), '4188');
    // The row is found and taken here, but joins the queue behind '0190', which is still
    // unanswered.
    box().form?.requestSubmit();
    expect(added).toEqual([]);
    finds(requestsFor(search)[0], '0190');
    expect(added).toEqual(['0190', '4188']);
  });

  test('beneath a dialog, which may hold the lines as they were, a code waits', async () => {
    type(id, '0190');
    controller('Lightbox').setViewFullscreen('');
    finds(lastRequest(search), '0190');
    expect(added).toEqual([]);
    controller('Lightbox').removeViewFullscreen();
    // Closing the dialog is not enough by itself: the code follows only after the dialog's own
    // answer has been dealt with.
    expect(added).toEqual([]);
    await settled();
    expect(added).toEqual(['0190']);
  });

  test('typing on over the offered rows begins the next code, and what was not chosen is named', () => {
    type(id, '019');
    finds(lastRequest(search), '0190', '0191');
    const row = document.activeElement;
    row?.dispatchEvent(new KeyboardEvent('keydown', { key: '4', bubbles: true }));
    // The whole of '019' is selected, so the key that was pressed replaces it instead of being
    // added to it.
    expect([document.activeElement, box().selectionStart, box().selectionEnd]).toEqual([box(), 0, 3]);
    // '4188' neither begins with '019' nor is the beginning of it, so it counts as the next code.
    // Going on to '0190' would only have narrowed the search.
    type(id, '4188');
    finds(lastRequest(search), '4188');
    expect([added, notAdded()]).toEqual([['4188'], ['019']]);
  });

  test("a late answer never reaches the next patient's screen", () => {
    type(id, '0190');
    // The old box leaves the page with its lookup still open. The new screen has a box of the same
    // id, but the late answer belongs to the old one, which takes nothing once it is detached.
    find(document, '#app').replaceChildren();
    open(host());
    finds(lastRequest(search), '0190');
    expect([added, notAdded()]).toEqual([[], []]);
  });
});

test('a code that asks for more in a dialog waits until the user has paused, and so do those typed after it', () => {
  vi.useFakeTimers();
  added = [];
  const options = { el: host(), bill: () => ({}), opensDialog: (line: Line) => line.bill_item_code === '0009' };
  newController('BillItemNew').handleSetViewInput(options, (_, lines) =>
    added.push(...lines.map((line) => line.bill_item_code)),
  );
  for (const code of ['0190', '0009', '4188']) {
    type('billitem_search', code);
    // Key presses are what the pause is counted from, so each code restarts the wait.
    document.body.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }));
    finds(lastRequest('ProcedureSearch'), code);
    vi.advanceTimersByTime(300);
  }
  // The computer's clock is put right, by an hour.
  vi.setSystemTime(Date.now() - 3_600_000);
  // '0190' needs no dialog and went through at once. '0009' is answered but held back, and '4188'
  // waits behind it, 300 ms after the last key.
  expect([added, texts('[role="status"]')]).toEqual([['0190'], ['Loading 0009, 4188']]);
  // The wait must end by 600 ms after the last key. Measured by the clock that was just set back,
  // it would last an hour longer.
  vi.advanceTimersByTime(300);
  expect(added).toEqual(['0190', '0009', '4188']);
});

const account = { account_account: { account_uuid: 'A1' }, account_dependent: [{ person_id: 1 }] };

const answerPeople = () =>
  answer('MedicalSchemeDependentList', {
    medical_scheme_dependent_list_result: [{ medical_scheme_dependent_person_id: 1 }],
  });

/**
 * The bill opens with a diagnosis and a priced line, and both requests made on opening are
 * answered, so that the code put in the box is the only thing left open.
 */
function openBill(): void {
  controller('App').init('AccountBill', {
    accountBill: { account_bill_account: account },
    billNew: {
      bill_new_bill_meta: { bill_meta_dos: '2024-01-05' },
      bill_new_diagnosis: [{ diagnosis_id: 1 }],
      bill_new_procedure: [{ bill_item_code: '0190', bill_item_retail: 100 }],
    },
  });
  answerPeople();
  answer('Pos', { pos_result: [] });
}

function openScript(): void {
  controller('App').init('AccountScript', { accountScript: { account_script_account: account } });
  answerPeople();
}

function openRecord(): void {
  const accountElectronicHealthRecord = { account_electronic_health_record_account: account };
  controller('App').init('AccountElectronicHealthRecord', { accountElectronicHealthRecord });
  answerPeople();
  click('New Clinical Record');
}

function openTemplate(): void {
  controller('App').init('BillTemplate');
  click('Add');
  enter({ bill_template_name: 'Flu' });
}

// Each row gives a screen, the box on it that gets the code, and one way of saving, sending or
// printing.
test.each<[string, () => void, string, () => void]>([
  ['a bill', openBill, 'billitem_search', () => click('Save Claim')],
  ['a bill without its diagnosis', openBill, 'diagnosis_search', () => click('Save Claim')],
  ['a bill for later', openBill, 'billitem_search', () => click('Save For Later')],
  ['an invoice', openBill, 'billitem_search', () => controller('AccountBill').handleSetViewReportInvoice()],
  ['a quotation', openBill, 'billitem_search', () => controller('AccountBill').handleSetViewReportQuote()],
  ["a bill's template", openBill, 'diagnosis_search', () => controller('BillTemplate').handleDoAddUi()],
  ['a template', openTemplate, 'billitem_search', () => click('Save')],
  ['a prescription', openScript, 'scriptitem_search', () => click('Complete Script')],
  ['a health record', openRecord, 'diagnosis_search', () => click('Save Clinical Data')],
])('%s does not leave while a code is out, or a text stands in its box', (_, open, id, leave) => {
  storeSession();
  for (const name of ['Claim', 'BillTemplate', 'ElectronicHealthRecord']) grant(name, 'ADD');
  // Two states must each hold the user back: a code entered and not yet answered, and a text that
  // never left its box. In the second the message begins with the text itself.
  for (const [put, problem] of [
    [type, 'A Code Is Still Being Looked Up.'],
    [(box: string, text: string) => enter({ [box]: text }), 'I10: '],
  ] as const) {
    find(document, '#app').replaceChildren();
    open();
    put(id, 'I10');
    // Counted after the code was put in, so its own lookup does not pass for something sent by
    // leaving.
    const sent = requests.length;
    leave();
    expect(texts('dialog').join()).toContain(problem);
    expect(requests.slice(sent)).toEqual([]);
    // The dialog has to go before the second round, which opens the same screen anew.
    controller('Lightbox').removeViewFullscreen();
  }
});
