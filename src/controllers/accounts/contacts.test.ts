/*
 * Drives the phone, e-mail and address controllers through a drawn page and a fake server, and
 * checks what the blocks show, what a save hands back and which requests go out. Most cases draw
 * the blocks with `open`, answer or fail the list request, type into the page and read the result
 * with `save`. A request that is left unanswered stands for a list that is still loading. The
 * later cases change the account between request and answer, to show that a list reaches only the
 * account it was asked for.
 */
import { describe, expect, test, vi } from 'vitest';
import type { Data } from '../../models';
import { click, consoleLines, enter, host, texts } from '../../test/page';
import { answer, type FakeRequest, lastRequest, requests } from '../../test/server';
import { find, findAll } from '../../toolkit';
import { controller, newController, orReport, Store } from '../../utils';

const cell = (phone_number: string): Data<'Phone'> => ({ phone_description: 'Cell', phone_number });
/**
 * The ids are there to be lost: what is read back from a block equals `cell(...)`, without them.
 */
const ANN = { ...cell('0825550101'), phone_id: 1, phone_account_uuid: 'ANN' };
const BEN = { ...cell('0825550202'), phone_id: 2, phone_account_uuid: 'BEN' };
const NOT_LOADED = 'The contact details of this account could not be loaded.';

/**
 * In document order, so a phone block gives two values, description then number, and index 1 is
 * the number of the first block.
 */
const values = (root: Element) => findAll<HTMLInputElement>(root, 'select, input').map(({ value }) => value);
const marked = (root: Element) => findAll(root, '[aria-invalid]').map(({ id }) => id);

/** Draws the phone blocks of an account, and answers their request if given the stored entries. */
function open(phone_account_uuid?: string, stored?: Data<'Phone'>[], el = host()) {
  // With `baseAmt` 3 there are at least three blocks once the list is there. Without an account
  // they are drawn at once and no request is sent.
  newController('PhoneNew').handleSetViewInput({ el, phone: { phone_account_uuid }, blockMore: true, baseAmt: 3 });
  if (stored) answer('PhoneList', { phone_list_result: stored });
  return el;
}

function save(el: Element, message = host()) {
  const cb = vi.fn();
  controller('PhoneNew').handleDoSavePhoneUiInput(el, message, cb);
  // If the callback has not run, the error is undefined and not null, so a save that never reports
  // cannot pass for a good one.
  const [error, entries] = cb.mock.calls[0] ?? [];
  return { error, entries, message: message.textContent };
}

describe('the input blocks', () => {
  // The number of blocks is the larger of the stored entries and `baseAmt`: 0 and 1 give 3, while
  // 4 gives 4.
  test.each([
    [0, 3],
    [1, 3],
    [4, 4],
  ])('%i stored phones show in %i blocks, and are read back without their ids', (stored, blocks) => {
    const el = open('ANN', Array(stored).fill(ANN));
    expect(findAll(el, '.phone')).toHaveLength(blocks);
    expect(texts('button', el)).toEqual([]);
    // Blank blocks are skipped, and when nothing is left the save hands over null, not an empty
    // array.
    const entries = stored ? Array(stored).fill(Store.Phone(cell('0825550101'))) : null;
    expect(save(el)).toEqual({ error: null, entries, message: '' });
  });

  test('a new account asks for nothing, and an added block keeps what was typed', () => {
    const el = host();
    newController('EmailNew').handleSetViewInput({ el });
    enter({ email_address: 'ann@example.com' });
    find(el, 'button').click();
    // No `baseAmt` is given, so one block is drawn, and the button adds the second. A select that
    // nobody has touched reads Default.
    expect(values(el)).toEqual(['Default', 'ann@example.com', 'Default', '']);
    expect(requests).toEqual([]);
  });

  test('a later good block does not hide a bad one, and emptying the bad one removes it', () => {
    // The bad number comes first on purpose. `readBlocks` goes on to the good block after it, and
    // must keep the earlier failure.
    const [el, message] = [open('ANN', [cell('(012) 5550101'), ANN]), host()];
    expect(save(el, message)).toMatchObject({ error: 'err', message: 'Invalid input, phone number required.' });
    expect(marked(el)).toEqual(['phone_number']);

    // The description is still Cell, so the block is not blank. It now fails the required check,
    // which marks both required fields in place of the number alone.
    enter({ phone_number: '' });
    expect(save(el, message)).toMatchObject({ error: 'err', message: 'All inputs are required.' });
    expect(marked(el)).toEqual(['phone_description', 'phone_number']);

    // Default counts as no description. With the number empty too, the block is blank, so it is
    // skipped and its marks are cleared.
    enter({ phone_description: 'Default' });
    expect(save(el, message)).toMatchObject({ error: null, entries: [cell('0825550101')], message: '' });
    expect(marked(el)).toEqual([]);
  });

  // A description that the select does not offer is kept, surplus spaces are dropped, and a
  // difference in case still finds the offered option. Default counts as missing, so that entry
  // fails.
  test.each([
    ['Fax', 'Fax'],
    ['Work  phone ', 'Work phone'],
    ['cell ', 'Cell'],
    ['Default', undefined],
  ])('the stored description "%s" is kept as "%s"', (phone_description, kept) => {
    const { message, entries } = save(open('ANN', [{ ...ANN, phone_description }]));
    expect([message, entries?.[0].phone_description]).toEqual([kept ? '' : 'All inputs are required.', kept]);
  });

  test.each([
    ['ann@example.com', ''],
    ['ann@example', 'Invalid input, email required.'],
  ])('the e-mail address %s', (email_address, text) => {
    const [el, message] = [host(), host()];
    newController('EmailNew').handleSetViewInput({ el, email: { email_account_uuid: 'ANN' } });
    expect(lastRequest('EmailList').fields).toEqual({ email_list_account_uuid: 'ANN' });
    answer('EmailList', { email_list_result: [{ email_description: 'Primary', email_address }] });
    controller('Email').getDataFromUi(el, message);
    expect(message.textContent).toBe(text);
  });

  test.each([
    ['4001', true],
    ['ABCD', true],
    ['40011', false],
    ['400a', false],
  ])('an address with the post code %s comes back whole: %s', (address_post_code, passes) => {
    // The quotes and angle brackets show that text survives being drawn into the inputs and read
    // back. The second line and the country are not required, yet must return as well.
    const address = {
      address_description: 'Physical',
      address_line_1: '"The <Oaks>"',
      address_line_2: 'Berea',
      address_city: 'Durban',
      address_post_code,
      address_province: 'KwaZulu-Natal',
      address_country: 'South Africa',
    };
    const [el, message] = [host(), host()];
    newController('AddressNew').handleSetViewInput({ el, address: { address_account_uuid: 'ANN' } });
    answer('AddressList', { address_list_result: [address] });
    expect(controller('Address').getDataFromUi(el, message)).toEqual(passes ? [Store.Address(address)] : undefined);
    expect(message.textContent).toBe(passes ? '' : 'Invalid Input, Incorrect Post Code.');
  });
});

/**
 * The last one is a successful answer without a list, which `load` must turn into a failure.
 */
const failures: [string, (request: FakeRequest) => void][] = [
  ['is refused', (request) => request.refuse()],
  ['times out', (request) => request.ontimeout?.()],
  ['is answered with nothing', (request) => request.answer(null)],
];

describe('a list belongs to its account', () => {
  // The second drawing uses the same element, so only the account tells the late answer apart. BEN
  // has an empty list and the undefined account has none, and both show three blank blocks.
  test.each(['BEN', undefined])('a late answer does not fill the blocks of the account %s', (next) => {
    const el = open('ANN');
    const late = lastRequest('PhoneList');
    open(next, next ? [] : undefined, el);
    late.answer({ phone_list_result: [ANN] });
    expect(values(el)).toEqual(['Default', '', 'Default', '', 'Default', '']);
  });

  test("while a list loads, the last account's blocks are gone and nothing can be saved", () => {
    // The inner call runs first and fills the element for ANN. BEN's request then stays open, so
    // there is neither a block to read nor a place to add one.
    const el = open('BEN', undefined, open('ANN', [ANN]));
    controller('PhoneNew').handleDoAddMoreUi();
    expect(values(el)).toEqual([]);
    expect(save(el)).toMatchObject({ error: 'err', message: expect.stringContaining('must be loaded') });
  });

  test.each(failures)('a load that %s leaves no blocks to save, and can be tried again', (_, fail) => {
    const el = open('ANN');
    fail(lastRequest('PhoneList'));
    expect(texts('[role="alert"] p', el)).toEqual([NOT_LOADED]);
    expect(save(el).error).toBe('err');

    click('Try Again');
    answer('PhoneList', { phone_list_result: [ANN] });
    expect(save(el)).toMatchObject({ error: null, entries: [cell('0825550101')] });
  });

  // Typed blocks move over only for the same account and only if no account has been changed since
  // they were drawn. In the other cases the list is fetched again and BEN's number stands for the
  // fresh answer, even where the account is ANN.
  test.each([
    ['typed into', 'ANN', '0000000000'],
    ['left alone', 'ANN', BEN.phone_number],
    ['typed into and saved', 'ANN', BEN.phone_number],
    ['typed into', 'BEN', BEN.phone_number],
  ])('after blocks that were %s, a form that is drawn for %s shows %s', (state, phone_account_uuid, shown) => {
    open('ANN', [ANN]);
    if (state !== 'left alone') enter({ phone_number: '0000000000' });
    if (state === 'typed into and saved') {
      // Any answered account save will do here: it raises the count of changes, so the `readAfter`
      // of the drawn blocks no longer matches.
      controller('PatientEdit').setPatientEdit(Store.PatientEdit(), () => {});
      answer('PatientEdit', {});
    }
    // Drawn twice, because blocks that have moved once must still count as typed into when the
    // form is drawn again.
    for (const el of [host(), host()]) {
      controller('PhoneNew').handleSetViewInput({ el, phone: { phone_account_uuid }, keepsTyped: true });
      if (shown === BEN.phone_number) answer('PhoneList', { phone_list_result: [BEN] });
      expect(values(el)[1]).toBe(shown);
    }
  });

  test('the loaded list is handed out as it came, whatever was typed since', () => {
    open('ANN', [ANN]);
    enter({ phone_number: '0000000000' });
    const cb = vi.fn();
    controller('PhoneNew').getAccountEntries('ANN', cb);
    expect(cb.mock.calls).toEqual([[null, [ANN]]]);
    // The one request is that of the drawing. The entries come from a copy of the loaded list, not
    // from the inputs.
    expect(requests).toHaveLength(1);
  });

  // In the last case the account matches but its list has not arrived, so a second request is
  // sent.
  test.each([
    ['no list is held', () => {}],
    ["another account's is held", () => open('ANN', [ANN])],
    ['its own is still out', () => open('BEN')],
  ])('the entries are fetched when %s', (_, before) => {
    before();
    const cb = vi.fn();
    controller('PhoneNew').getAccountEntries('BEN', cb);
    expect(lastRequest('PhoneList').fields).toEqual({ phone_list_account_uuid: 'BEN' });
    answer('PhoneList', { phone_list_result: [BEN] });
    expect(cb.mock.calls).toEqual([[null, [BEN]]]);
  });

  test.each(failures)('a fetch that %s reaches the error console, not the caller', (_, fail) => {
    open('ANN', [ANN]);
    const use = vi.fn();
    controller('PhoneNew').getAccountEntries('BEN', orReport(use));
    fail(lastRequest('PhoneList'));
    expect(use).not.toHaveBeenCalled();
    expect(consoleLines()).toEqual([expect.stringContaining(NOT_LOADED)]);
  });
});

// An undefined list draws no rows, `append` adds below those already there, and markup in an entry
// is shown as text.
test('a list shows its entries as typed, and can be added to', () => {
  const el = host();
  controller('AddressList').setViewList(el, undefined);
  controller('AddressList').setViewList(el, [{ address_line_1: '<b>1</b> Main Road' }], true);
  controller('AddressList').setViewList(el, [{ address_city: 'Paarl' }], true);
  expect(texts('li', el)).toEqual(['<b>1</b> Main Road', 'Paarl']);
});
