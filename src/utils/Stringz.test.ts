/*
 * Checks the table of interface texts and the functions that look them up, title-case them and
 * bind them into markup. Most cases run against the real table; one loads the module afresh over a
 * small table of its own.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { bindStringsToUi, captalizeFirstLetter, get } from './Stringz';
import { stringzEn } from './stringz-en';

// The module reads its table once, on import. Without both steps a later import could still get
// the mocked table.
afterEach(() => {
  vi.doUnmock('./stringz-en');
  vi.resetModules();
});

describe('looking up and binding', () => {
  // Keys are case-sensitive, so `schedulestatus` finds nothing and stays as it is, whereas a text
  // stored empty binds to nothing. "ERA's" is no acronym once the apostrophe belongs to the word.
  it.each([
    ['%stringz_validation_inputsrequired%', 'All inputs are required.', 'All Inputs Are Required.'],
    ['%stringz_app_qtbedi%', 'QTB EDI', 'Qtb EDI'],
    ['%stringz_bill_erareceived%', "ERA's Received", "Era's Received"],
    ['%stringz_report_drugsinj%', 'Drugs & Injections', 'Drugs & Injections'],
    ['%stringz_bill_scheduleStatus%', 'Appointment Status', 'Appointment Status'],
    ['%string_btn_select%', 'Please Select', 'Please Select'],
    ['%stringz_btn_select%', 'Click to Select', 'Click To Select'],
    ['%stringz_billlist_description%', '', ''],
    ['%stringz_bill_schedulestatus%', undefined, '%stringz_bill_schedulestatus%'],
  ])('%s', (key, stored, bound) => {
    expect(get(key)).toBe(stored);
    expect(bindStringsToUi(key)).toBe(bound);
  });

  // A percent sign that opens no key must survive, even right before one, and `%tmp_name%` lacks
  // the prefix of a key.
  it.each([
    ['<a title="%stringz_app_home%">%stringz_app_home% aB</a>', '<a title="Home">Home aB</a>'],
    ['50%%stringz_app_home%', '50%Home'],
    ['100% %stringz_app_home% %tmp_name%', '100% Home %tmp_name%'],
    ['%stringz_app_day%%stringz_app_week%', 'DayWeek'],
  ])('binds %s', (markup, bound) => {
    expect(bindStringsToUi(markup)).toBe(bound);
  });

  it('prefers an alternate text unless it is empty, and lets no text become markup', async () => {
    const contact = '"Help" <help@example.com> &copy;';
    // `doMock` is not hoisted and affects later imports only, hence the dynamic import after it.
    vi.doMock('./stringz-en', () => ({
      stringzEn: [
        { stringz_key: '%stringz_a_one%', stringz_content: 'plain', stringz_qov_content: 'alternate' },
        { stringz_key: '%stringz_a_two%', stringz_content: 'plain', stringz_qov_content: '' },
        { stringz_key: '%stringz_a_contact%', stringz_content: contact },
      ],
    }));
    const stringz = await import('./Stringz');
    expect(stringz.get('%stringz_a_one%')).toBe('alternate');
    expect(stringz.bindStringsToUi('%stringz_a_one% %stringz_a_two%')).toBe('Alternate Plain');

    // Parsing turns the character references back into characters. The words begin with a quote, a
    // bracket and an ampersand, so title-casing leaves them in lower case.
    document.body.innerHTML = stringz.bindStringsToUi('<p title="%stringz_a_contact%">%stringz_a_contact%</p>');
    expect(document.querySelector('p')).toMatchObject({
      title: contact.toLowerCase(),
      textContent: contact.toLowerCase(),
    });
  });
});

describe('the table', () => {
  it('has each key once, and binding reaches them all', () => {
    const keys = stringzEn.map((entry) => entry.stringz_key);
    expect(new Set(keys).size).toBe(keys.length);
    // A key that binds to itself is one that the pattern does not match.
    expect(keys.filter((key) => bindStringsToUi(key) === key)).toEqual([]);
  });

  it('holds plain texts only', () => {
    expect(stringzEn.filter((entry) => /[%<>"]/.test(entry.stringz_content))).toEqual([]);
  });
});

// Only blanks separate words: 'and' after the tab stays small, and 'id,' with its comma is not the
// acronym. A text containing 'xml' is left alone.
it.each([
  ['Invalid input, RSA ID required.', 'Invalid Input, Rsa ID Required.'],
  ['icd10 icd10, id, dos', 'ICD10 Icd10, Id, DOS'],
  ['re-submit', 'Re-submit'],
  [' two  blanks\tand a tab ', 'Two  Blanks\tand A Tab'],
  ["ÉLISE O'BRIEN", "Élise O'brien"],
  ['KEEP this.xml', 'KEEP this.xml'],
  ['', ''],
  [12, 12],
  [undefined, undefined],
])('title-cases %j', (value, expected) => {
  expect(captalizeFirstLetter(value)).toBe(expected);
});
