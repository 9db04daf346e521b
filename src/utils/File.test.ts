/*
 * Checks how an upload ends, how its progress reads and how byte counts are written. No upload
 * leaves the test: `send` is replaced, and the tests dispatch the browser's events on the request
 * themselves.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { formatBytes, handleSet } from './File';

afterEach(() => {
  vi.restoreAllMocks();
});

describe('uploading', () => {
  // `handleSet` keeps its request to itself, so the request is taken from the `this` of the mocked
  // `send`.
  function upload() {
    vi.unstubAllGlobals();
    const open = vi.spyOn(XMLHttpRequest.prototype, 'open');
    const send = vi.spyOn(XMLHttpRequest.prototype, 'send').mockImplementation(() => {});
    const form = new FormData();
    const cb = vi.fn();
    handleSet(form, 'Document', cb);
    expect(open).toHaveBeenCalledExactlyOnceWith('POST', '/api/Document');
    expect(send).toHaveBeenCalledExactlyOnceWith(form);
    return { request: send.mock.contexts[0] as XMLHttpRequest, cb };
  }

  it.each([
    ['load', 200, '{"document_document":{"document_id":3}}', null, { document_document: { document_id: 3 } }],
    ['load', 413, 'Too large', 'Too large - error', null],
    ['load', 200, '<html>', '<html> - parsererror', null],
    ['error', 0, '', ' - error', null],
    ['abort', 0, '', ' - abort', null],
  ])('calls back once after %s with status %i and %j', (event, status, body, error, answer) => {
    const { request, cb } = upload();
    // Both properties are read-only getters on the prototype, so the instance gets its own values
    // before the event fires.
    Object.defineProperties(request, { status: { value: status }, responseText: { value: body } });
    request.dispatchEvent(new ProgressEvent(event));
    expect(cb).toHaveBeenCalledExactlyOnceWith(error, answer);
  });

  // 290 guards the order of the arithmetic: 290 * 100 / 1000 is exactly 29, while 0.29 * 100 falls
  // just below it and would be floored to 28.
  it.each([
    [290, true, 'uploading 29%'],
    [999, true, 'uploading 99%'],
    [1000, true, 'complete'],
    [500, false, ''],
  ])('shows %i of 1000 bytes (length known: %s) as %j', (loaded, lengthComputable, text) => {
    document.body.innerHTML = '<p id="loading-percent-complete"></p>';
    upload().request.upload.dispatchEvent(new ProgressEvent('progress', { loaded, total: 1000, lengthComputable }));
    expect(document.body.textContent).toBe(text);
  });
});

// 1587 / 1024 is about 1.5498, hence 1.55, 1.5 or 2. Zero decimals count as missing and give two.
it.each([
  [0, undefined, '0 Bytes'],
  [1023, undefined, '1023 Bytes'],
  [1024, undefined, '1 KB'],
  [1587, 0, '1.55 KB'],
  [1587, 1, '1.5 KB'],
  [1587, -1, '2 KB'],
  ['1048576', undefined, '1 MB'],
  [1024 ** 5, undefined, '1 PB'],
  [undefined, undefined, '0 Bytes'],
])('writes %j bytes with %j decimals as %s', (count, decimals, text) => {
  expect(formatBytes(count, decimals)).toBe(text);
});
