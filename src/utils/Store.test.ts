/*
 * Drives the record store from outside: records are built, `get` and `set` are called with a mock
 * callback, and the requests that result are inspected, answered or broken off through a fake
 * server. A mock without calls therefore means that a request is still open or its callback has
 * not been reached. The tests on repeated writes lean on state that outlives a single call, namely
 * the log in the tab's storage and the store's memory of unknown ends. Their order of calls
 * matters, and the request counts hold only from an empty start.
 */
import { describe, expect, test, vi } from 'vitest';
import { storeSession } from '../test/page';
import { type FakeRequest, lastRequest, requests, requestsFor } from '../test/server';
import { encodeForm } from './http';
import { Store } from './Store';
import { endCutOffWrites } from './writeGuard';

/**
 * The record is both receiver and argument: `get` takes the type and the persistence from the one,
 * and the fields of the query from the other.
 */
function read(record = Store.PracticeSearch()) {
  const cb = vi.fn();
  record.get(record, cb);
  return cb;
}

/**
 * The text decides what counts as a repeat, because a write is compared by its type and its
 * fields: two calls with 'same' are one write tried twice.
 */
function write(text: string) {
  const cb = vi.fn();
  const note = Store.NoteNew({ note_new_note: text });
  note.set(note, cb);
  return cb;
}

/**
 * Takes the first value of the stored object, whatever its name. A missing entry is read as `{}`
 * and gives undefined.
 */
const logged = (key: string) => Object.values<unknown[]>(JSON.parse(sessionStorage.getItem(key) ?? '{}'))[0];

describe('the wire', () => {
  test('a read sends the set fields in declared order, then its key and a number that defeats caches', () => {
    // The fields are given in reverse of the order expected in the URL. Null survives the copy
    // through JSON and goes out as the word, where undefined would drop out.
    read(
      Store.PracticeSearch({
        practice_search_current_ctx: 0,
        // @ts-expect-error: no field's type has null
        practice_search_doctor_name: null,
        practice_search_criteria: 'a b&c=#+é',
      }),
    );
    read();
    // Key and number differ with each request, so they are cut to an ellipsis. The pattern is tied
    // to the end of the URL and so also proves that they come last.
    const [full, empty] = requests.map(({ url }) => url.replace(/ajax_key=[0-9a-f-]{36}&_=\d+$/, '…'));
    expect(full).toBe(
      '/api/PracticeSearch?practice_search_criteria=a%20b%26c%3D%23%2B%C3%A9&practice_search_doctor_name=null&practice_search_current_ctx=0&…',
    );
    expect(empty).toBe('/api/PracticeSearch?…');
    expect(requests[0]).toMatchObject({ method: 'GET', timeout: 15000, withCredentials: true });
  });

  // Undefined, null, the empty string and true do not count as a name, but an empty list does: the
  // statement with `true` is stopped, the one with `[]` is sent.
  test.each<[string, boolean, (cb: () => void) => void]>([
    ['a bill by its claim', true, (cb) => Store.Bill().get({ bill_claim_uuid: 'c' }, cb)],
    ['nobody in particular', false, (cb) => Store.Bill().get({ bill_uuid: '', bill_blob: 'true' }, cb)],
    // @ts-expect-error: no field's type has null
    ['a claim without its id', false, (cb) => Store.Claims().get({ Uniqueid: null }, cb)],
    [
      "nobody's statement",
      false,
      (cb) => Store.ReportAccountStatement().get({ report_account_statement_ctx_data: true }, cb),
    ],
    [
      'its rows by their keys',
      true,
      (cb) => Store.ReportAccountStatement().get({ report_account_statement_ctx_data: [] }, cb),
    ],
  ])('a read of one thing is sent only if it names it: %s', (_, isSent, get) => {
    const cb = vi.fn();
    get(cb);
    expect(requests).toHaveLength(isSent ? 1 : 0);
    // A nameless read calls back at once with an error and sends nothing. One that is sent stays
    // silent here, since nobody answers it.
    expect(cb.mock.calls).toEqual(isSent ? [] : [[expect.stringContaining('could not be read'), null]]);
  });

  test('a write carries the stored session as its last field, and never times out', () => {
    write('first');
    // Stored between the two writes, so that the first shows the body without a session and the
    // second the body with one.
    storeSession({}, ['EdiLog']);
    write('a b');
    const [without, within] = requests.map(({ body }) => decodeURIComponent(body));
    expect(without).toBe('note_new_note=first');
    // The plus sign is the form encoding of a blank. `decodeURIComponent` leaves it alone, hence
    // `a\+b` and not `a b`.
    expect(within).toMatch(/^note_new_note=a\+b&note_new_session\[session_user\]\[user_id\]=7&/);
    expect(within).toContain('note_new_session[session_user][user_privilege][0][privilege_name]=EdiLog');
    // A timeout of 0 means none to XMLHttpRequest.
    expect(requests[1]).toMatchObject({ method: 'POST', timeout: 0, withCredentials: true });
  });

  // Null is posted as empty text, while false and 0 keep their words. A plain list element gets
  // `[]`, but one that is itself an object or a list gets its index, as in `b[0][c]`. Empty lists
  // and objects leave no trace.
  test.each([
    [{ a: null, b: false, c: 0 }, 'a=&b=false&c=0'],
    [{ a: [1, 2], b: [{ c: 1 }, [2]] }, 'a[]=1&a[]=2&b[0][c]=1&b[1][]=2'],
    [{ a: [], b: {}, c: { d: [] } }, ''],
  ])('%j is posted as %s', (fields, body) => {
    expect(decodeURIComponent(encodeForm(fields))).toBe(body);
  });
});

describe('answers', () => {
  const found = (criteria: string) => Store.PracticeSearch({ practice_search_criteria: criteria });

  // 0 ends as null because `deliver` takes a falsy value for no record; an empty list is truthy
  // and stays a list. The undeclared `other` is lost when the record is built.
  test.each([
    [null, null],
    [0, null],
    [[], []],
    [{ practice_search_criteria: 'a', other: 1 }, found('a')],
    [
      [{ practice_search_criteria: 'a' }, { practice_search_criteria: 'b' }],
      [found('a'), found('b')],
    ],
  ])('%j', (value, result) => {
    const cb = read();
    lastRequest('PracticeSearch').answer(value);
    expect(cb.mock.calls).toEqual([[null, result]]);
  });

  test('a list is handed on as one, though the server sends its only element alone', () => {
    const cb = vi.fn();
    // The list rule in the type's declaration makes `deliver` wrap the value and flatten it by one
    // level, so a lone record and a list both end as a list.
    Store.Bill().get({ bill_uuid: 'a' }, cb);
    lastRequest('Bill').answer({ bill_uuid: 'a' });
    expect(cb.mock.calls).toEqual([[null, [Store.Bill({ bill_uuid: 'a' })]]]);
  });

  test('null stands for what is not there, a number for its text and a word for a flag; what only the server knows stays', () => {
    const cb = vi.fn();
    Store.PracticeMemo().get({}, cb);
    // Declared fields are settled and the others left alone: 142857 becomes '142857', 'false'
    // becomes false and the null `memo_person` goes, but `own` keeps its null. The null element of
    // the list is dropped too.
    const practice_memo_result = [
      null,
      { memo_memo: 142857, memo_active: 'false', memo_person: null, own: null, other: 1 },
    ];
    lastRequest('PracticeMemo').answer({ practice_memo_practice_id: null, practice_memo_result });
    expect(cb.mock.lastCall?.[1]).toEqual({
      ...Store.PracticeMemo(),
      practice_memo_result: [{ memo_memo: '142857', memo_active: false, own: null, other: 1 }],
    });
  });

  // The doubled blank and the one at the end are there to be tidied: the name is expected back as
  // 'Karoo Care'.
  const scheme = { medical_scheme_admin_id: 3, medical_scheme_admin_name: 'Karoo  Care ' };

  // A lone 1001 becomes text but is not wrapped in a list. A scheme with just an empty name, a
  // flag and a revision counts as no scheme.
  test.each([
    ['a list of texts', { pay_account_uuid: [1001, '7@A1'] }, { pay_account_uuid: ['1001', '7@A1'] }],
    ['one text in place of a list', { pay_account_uuid: 1001 }, { pay_account_uuid: '1001' }],
    ['no scheme', { pay_medical_scheme: {} }, { pay_medical_scheme: undefined }],
    [
      'a scheme with nothing of its own',
      { pay_medical_scheme: { medical_scheme_admin_name: '', medical_scheme_admin_active: 'true', revision: 7 } },
      { pay_medical_scheme: undefined },
    ],
    [
      'a scheme',
      { pay_medical_scheme: scheme },
      { pay_medical_scheme: { ...scheme, medical_scheme_admin_name: 'Karoo Care' } },
    ],
  ])('%s comes as it is meant', (_, answer, meant) => {
    const cb = vi.fn();
    Store.Pay().get({ pay_id: 4 }, cb);
    lastRequest('Pay').answer(answer);
    expect(cb.mock.lastCall?.[1]).toMatchObject(meant);
  });

  // The text before the last dash is the body if there is one, else the status text, else the word
  // 'error', as the two answers with an empty body show.
  test.each<[string, (request: FakeRequest) => void]>([
    ['timeout - network related', (request) => request.ontimeout?.()],
    ['error - network related', (request) => request.onerror?.()],
    ['No. - error', (request) => request.refuse('No.')],
    ['Bad Gateway - error', (request) => request.respond(502, '', { statusText: 'Bad Gateway' })],
    ['error - error', (request) => request.respond(500, '')],
    ['{oops - parsererror', (request) => request.respond(200, '{oops', { contentType: 'application/json' })],
  ])('failure: %s', (text, fail) => {
    const cb = read();
    fail(lastRequest('PracticeSearch'));
    expect(cb.mock.calls).toEqual([[`error - server : ${text}`, null]]);
  });

  test('a page where JSON was expected is a failure, not an empty answer', () => {
    const cb = read();
    lastRequest('PracticeSearch').respond(200, '<html>', { contentType: 'text/html' });
    expect(cb.mock.calls).toEqual([[expect.stringContaining('JSON'), null]]);
  });

  test('a login is answered as a user', () => {
    const cb = vi.fn();
    const login = Store.Login({ login_password: 'secret1' });
    login.set(login, cb);
    lastRequest('Login').answer({ user_id: 4 });
    // The descriptor of a login names another return type, and `deliver` builds the answer as
    // that.
    expect(cb).toHaveBeenCalledWith(null, Store.User({ user_id: 4 }));
    // Spreading the storage copies its entries, so this searches everything the tab has kept, the
    // log of writes included.
    expect(JSON.stringify({ ...sessionStorage })).not.toContain('secret1');
  });

  test("an answer under another tab's key is asked for again; one under our own is delivered", () => {
    const cb = read();
    lastRequest('PracticeSearch').answer({ ajax_key: 'foreign', practice_search_criteria: 'theirs' });
    const resent = lastRequest('PracticeSearch');
    // The resent URL holds more than one `ajax_key`; an answer under the second is accepted as our
    // own.
    const keys = new URLSearchParams(resent.url.split('?')[1]).getAll('ajax_key');
    resent.answer({ ajax_key: keys[1], practice_search_criteria: 'ours' });
    expect(cb.mock.calls).toEqual([[null, found('ours')]]);
  });

  test('a write is not made again for its own key, which so many requests since have pushed out of the log', () => {
    const cb = write('slow');
    const slow = lastRequest('NoteNew');
    const ajax_key = new URLSearchParams(slow.url.split('?')[1]).get('ajax_key');
    // The log holds 50 keys, so 50 reads after the write push its key out. A read would be sent
    // again on an unknown key, but a write could then be stored twice.
    for (let i = 0; i < 50; i++) read();
    slow.answer({ ajax_key, note_new_note: 'slow' });
    expect(requestsFor('NoteNew')).toHaveLength(1);
    expect(cb).toHaveBeenCalledWith(null, Store.NoteNew({ note_new_note: 'slow' }));
  });

  test('after three resends it gives up', () => {
    const cb = read();
    // The first request and three resends make four; the fourth foreign answer ends in the error.
    for (let i = 0; i < 4; i++) lastRequest('PracticeSearch').answer({ ajax_key: 'foreign' });
    expect(requests).toHaveLength(4);
    expect(cb.mock.calls).toEqual([['error - server : unknown request key - error', null]]);
  });
});

describe('repeated writes', () => {
  test('are refused until five others have been logged since the last attempt', () => {
    write('same');
    // Four others are one too few, so the repeat is refused. That attempt starts the count anew,
    // which is why five more follow below before the write passes.
    for (const other of 'abcd') write(other);
    expect(write('same')).toHaveBeenCalledWith('duplicate server request', null);
    expect(requests).toHaveLength(5);
    for (const other of 'efghi') write(other);
    expect(write('same')).not.toHaveBeenCalled();
  });

  test('one that the server refused may go again, though it was also tried while under way', () => {
    write('same');
    write('same');
    // The second attempt was never sent, so this refuses the first. The two requests counted are
    // the first and the third.
    lastRequest('NoteNew').refuse();
    write('same');
    expect(requests).toHaveLength(2);
  });

  test('what asks again is held back only while the same is under way, or once after a lost answer', () => {
    const resubmit = () => {
      const cb = vi.fn();
      Store.ClaimsResubmit().set({ claims_resubmit_bill_uuid: 'b1' }, cb);
      return cb;
    };
    resubmit();
    lastRequest('ClaimsResubmit').answer({});
    resubmit();
    expect(resubmit()).toHaveBeenCalledWith('duplicate server request', null);
    // The error text is the same for both kinds of refusal. `endOf` looks it up in a set that the
    // latest outcome has updated, so it must be asked before another write ends with that text.
    expect([Store.endOf('duplicate server request'), requests.length]).toEqual(['refused', 2]);
    lastRequest('ClaimsResubmit').onerror?.();
    expect(resubmit()).toHaveBeenCalledWith('duplicate server request', null);
    expect([Store.endOf('duplicate server request'), requests.length]).toEqual(['unknown', 2]);
    expect(resubmit()).not.toHaveBeenCalled();
    expect(requests).toHaveLength(3);
  });

  test.each<[string, (request: FakeRequest) => void]>([
    ['a lost connection', (request) => request.onerror?.()],
    ['a 502', (request) => request.respond(502, '')],
    ['a 503', (request) => request.respond(503, 'Busy')],
    ['a 504', (request) => request.respond(504, '')],
    ['a success that cannot be read', (request) => request.respond(200, '<html>')],
  ])('after %s the end is unknown: the first repeat is held back, the second sent', (_name, fail) => {
    const first = write('same');
    fail(lastRequest('NoteNew'));
    // Only an outcome marked as refused proves that nothing was stored; any other error leaves the
    // end open, as does an answer without its required receipt.
    expect(Store.endOf(first.mock.calls[0]?.[0])).toBe('unknown');
    expect(write('same')).toHaveBeenCalledWith('duplicate server request', null);
    expect(Store.endOf('duplicate server request')).toBe('unknown');
    expect(write('same')).not.toHaveBeenCalled();
    expect(requests).toHaveLength(2);
  });

  test('one that a reload cut off is held back once', () => {
    write('same');
    // The first call finds the write still under way and closes it as unknown; the second has
    // nothing left to find.
    expect([endCutOffWrites(), endCutOffWrites()]).toEqual([true, false]);
    write('same');
    expect([Store.endOf('duplicate server request'), requests.length]).toEqual(['unknown', 1]);
    write('same');
    expect(requests).toHaveLength(2);
    // Here the page itself learns of the lost connection, so no write is left over for a reload to
    // report.
    lastRequest('NoteNew').onerror?.();
    expect(endCutOffWrites(), 'its end has been told').toBe(false);
  });

  // Each attempt has a fresh id, so its text never equals the last one. Still 3c is held back
  // after 2b was lost, and 4d passes; 2b itself went out because 1a had been answered.
  test.each([
    ['BillNew', (bill_new_request_uuid: string) => ({ bill_new_request_uuid })],
    ['CacheNew', (bill_new_request_uuid: string) => ({ cache_new_blob: { bill_new_request_uuid } })],
  ] as const)('a %s with a new request id is held back after an unknown end, and only then', (type, fieldsOf) => {
    const send = (id: string) => Store[type]().set(fieldsOf(id), vi.fn());
    send('1a');
    lastRequest(type).answer({ bill_new_id: 7 });
    send('2b');
    lastRequest(type).onerror?.();
    send('3c');
    expect(requests).toHaveLength(2);
    send('4d');
    expect(requests).toHaveLength(3);
  });

  test('a read that loses its connection is no unknown write', () => {
    write('same');
    lastRequest('NoteNew').onerror?.();
    // Both failures have the same text, which the lost write has put among the unknown ends. The
    // failed read must take it out again, or it would pass for a write.
    const cb = read();
    lastRequest('PracticeSearch').onerror?.();
    expect(Store.endOf(cb.mock.calls[0]?.[0])).not.toBe('unknown');
  });

  // A lost login is judged unknown like any other write, but its rules mark it as free, and
  // `writeRemote` then does not record the text as unknown.
  test.each([
    ['Login', 'refused'],
    ['PasswordEdit', 'unknown'],
  ] as const)('only what stores something can end unknown: a lost %s is %s', (type, end) => {
    const cb = vi.fn();
    const record = Store[type]();
    record.set({}, cb);
    lastRequest(type).onerror?.();
    expect(Store.endOf(cb.mock.calls[0]?.[0])).toBe(end);
  });

  test('a state may be returned to, but not set twice at once; its mark and its data stay out of wire and log', () => {
    const memo = Store.MemoNew({ memo_new_memo: 'a' });
    const cb = vi.fn();
    memo.set(memo, cb);
    memo.set(memo, cb);
    // Checked before the connection is lost, because that calls the same mock once more.
    expect(cb.mock.calls).toEqual([['duplicate server request', null]]);
    lastRequest('MemoNew').onerror?.();
    memo.set(memo, cb);
    expect(requests).toHaveLength(2);
    expect(memo.meta).toEqual({ type: 'MemoNew', persist: 'remote' });
    expect(logged('Request')).toBeUndefined();
  });

  // Removing the place lets the equal `PosNew` go again, while the equal note stays held back.
  // Hence four requests from five writes.
  test('after a removal the same thing can be added again, and nothing else', () => {
    const added = Store.PosNew({ pos_new_pos: { pos_location: 'Annex' } });
    const removal = Store.Pos({ pos_id: 1, pos_active: false });
    const answerLast = () => requests.at(-1)?.answer({});
    write('note');
    answerLast();
    added.set(added, () => {});
    answerLast();
    removal.set(removal, () => {});
    answerLast();
    added.set(added, () => {});
    write('note');
    expect(requests.map(({ type }) => type)).toEqual(['NoteNew', 'PosNew', 'Pos', 'PosNew']);
  });
});

describe("the tab's storage", () => {
  test('keeps 50 keys and 5 writes, and nothing once the session is killed', () => {
    for (let i = 0; i < 60; i++) write(`memo ${i}`);
    expect([logged('Ajax')?.length, logged('Request')?.length]).toEqual([50, 5]);
    Store.killSession();
    // An answer that arrives after the session was killed must not write its end back into the
    // emptied storage.
    lastRequest('NoteNew').refuse();
    expect(sessionStorage).toHaveLength(0);
  });

  test('damaged or full, it does not stop a request', () => {
    for (const key of ['Ajax', 'Request', 'Session']) sessionStorage.setItem(key, '{broken');
    // Too long for the storage to hold, so the log cannot be saved, and the write must go out all
    // the same.
    write('x'.repeat(6_000_000));
    expect(requests).toHaveLength(1);
  });

  test('holds one working copy to a type, and says when it cannot', () => {
    const cb = vi.fn();
    const memo = Store.Memo();
    // Switches this record from the server to the tab's storage; the empty request log at the end
    // proves that nothing was sent.
    memo.meta.persist = 'local';
    memo.get(memo, cb);
    memo.set({ memo_memo: 'kept' }, () => {});
    // The failed `setItem` leaves the former entry in place, so the read that follows still finds
    // 'kept'.
    memo.set({ memo_memo: 'x'.repeat(6_000_000) }, cb);
    memo.get(memo, cb);
    expect(cb.mock.calls).toEqual([
      [null, null],
      [expect.stringMatching(/^error - storage/), null],
      [null, Store.Memo({ memo_memo: 'kept' })],
    ]);
    expect(requests).toEqual([]);
  });
});

test('display members are stripped from what is sent', () => {
  // `other` tells the two helpers apart: the one for arrays keeps declared fields only and drops
  // it, the one for props drops just `meta` and names that begin with `tmp`.
  const row = { ...Store.Memo({ memo_id: 1 }), tmp_label: 'x', other: 2 };
  expect(Store.removeTmpsArray([row], Store.Memo)).toStrictEqual([{ memo_id: 1 }]);
  expect(Store.removeTmpsProps(row)).toEqual({ memo_id: 1, other: 2 });
});
