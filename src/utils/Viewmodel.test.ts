/*
 * Exercises binding both ways: records into templates, and inputs back into records. Tests of
 * `bound` compare the markup string itself, while those that draw read the page, where the browser
 * has decoded the references again. Records are also compared afterwards, as the older binders
 * write to them and `bound` must not.
 */
import { expect, test } from 'vitest';
import { host } from '../test/page';
import { draw, drawList } from './Draw';
import { Store } from './Store';
import { bindDataToListUi, bindDataToUi, bound, getDataFromUi } from './Viewmodel';

// Binding visits the record's members and those one level down. In the row with `n`, `%n%` stays
// because `n` is entered rather than bound, `m` holds a structure and becomes empty, and `c` lies
// too deep. Markup in `tmp_full_name` sees only the members after it, so `%b%` is filled there and
// `%a%` is not.
test.each<[string, string, object, string]>([
  ['every occurrence', '%a%-%a%', { a: 'x' }, 'x-x'],
  ['empty values', '[%a%%b%%c%%d%]', { a: null, b: false, c: Number.NaN, d: undefined }, '[]'],
  ['zero and true', '%a% %b%', { a: 0, b: true }, '0 true'],
  ['an unknown placeholder', '%other%', { a: 1 }, '%other%'],
  ['markup characters', '%a%', { a: `<b>"O'Neil" & co` }, '&lt;b&gt;&quot;O&#39;Neil&quot; &amp; co'],
  ['the filler of an empty cell', '%a%', { a: '&nbsp;&lt;' }, '&nbsp;&amp;lt;'],
  ['replacement patterns', '(%a%)', { a: '$$ $1 $`' }, '($$ $1 $`)'],
  [
    'a member that holds markup',
    '%tmp_full_name%%tmp_name%',
    { tmp_full_name: '<i>', tmp_name: '<i>' },
    '<i>&lt;i&gt;',
  ],
  ['one level down, not two', '%n% %b% %c% [%m%]', { n: { b: '<', m: { c: 1 } } }, '%n% &lt; %c% []'],
  ['a nested list of plain values', '%b%', { n: { b: [1, 2] } }, '1,2'],
  ['never the descriptor', '%type%%memo_memo%', Store.Memo(), '%type%'],
  ['no member inside a text', '%a%', { a: '%b%', b: 'x' }, '&#37;b&#37;'],
  ['a key inside a text', '%a%', { a: '5% %stringz_app_date%' }, '5&#37; %stringz_app_date%'],
  [
    'only later members inside markup',
    '%tmp_full_name%',
    { a: 1, tmp_full_name: '%a% %b% %tmp_full_name%', b: '<' },
    '%a% &lt; %tmp_full_name%',
  ],
  ['the first of two members of one name', '%a%', { n: { a: 1 }, a: 2 }, '1'],
])('binds %s', (_name, template, record, markup) => {
  expect(bound(template, record)).toBe(markup);
});

test('a typed placeholder shows as typed, however often the markup is bound; keys resolve in lists too', () => {
  const el = host();
  const typed = { a: '%b% 5% %stringz_app_date%', off: false };
  // `bound` has turned the typed `%b%` into `&#37;b&#37;`, so this second binding with a `b` finds
  // no placeholder, while the string key passes unescaped.
  draw(el, bound('<input value="%a%">', typed), { b: 'x' });
  expect(el.querySelector('input')?.value).toBe('%b% 5% Date');
  drawList(el, { rows: [Object.freeze({ ...typed, b: 'x' })], item: '<li>%stringz_app_date%: %a%%off%</li>' });
  expect(el.textContent).toBe('Date: %b% 5% Date');
});

test('only the older way of binding empties members in place', () => {
  const row = { paid: false, bill: { total: null } };
  draw(host(), bound('%paid%', row), row);
  expect(row).toEqual({ paid: false, bill: { total: null } });
  // Blanking goes one level down before anything is bound: `bill` stays an object, and its `total`
  // becomes an empty text.
  bindDataToUi('', row);
  expect(row).toEqual({ paid: '', bill: { total: '' } });
});

test('a list uses its later-items template from the second row on', () => {
  // `$&` would insert the matched text if the rows were passed to `replaceAll` as a string instead
  // of a function.
  const rows = [{ a: 1 }, { a: 2 }, { a: '$&' }];
  expect(bindDataToListUi(rows, '<%list-items%>', '+%a%', ',%a%')).toBe('<+1,2,$&amp;>');
  expect(bindDataToListUi(rows.slice(0, 2), null, '+%a%')).toBe('+1+2');
  expect(bindDataToListUi(undefined, '<%list-items%>', '%a%')).toBe('<>');
});

test('a form is read trimmed; an empty input and a select on "Default" leave the member as it was', () => {
  const form = host();
  form.innerHTML = `
    <input id="typed" value=" 12 "><input id="typed" value="second"><input id="empty"><input id="blank" value="  ">
    <select id="unchosen"><option>Default</option></select><input id="flag" type="checkbox"><li id="plain" value="3">
    <textarea id="word">Default</textarea>`;
  const before = {
    typed: 'old',
    empty: 'old',
    blank: 'old',
    unchosen: 'old',
    flag: 'old',
    plain: 'old',
    absent: 'old',
    word: 'old',
  };
  // Of two inputs with one id, the first is read. Emptiness is tested before trimming, so two
  // blanks do overwrite `blank`. The `value` of an `li` is a number, which leaves `plain` alone,
  // and "Default" counts as a prompt only in a select.
  expect(getDataFromUi(form, { ...before })).toEqual({
    ...before,
    typed: '12',
    blank: '',
    flag: 'on',
    word: 'Default',
  });
});

test.each([
  ['2026/12/01', '2026-12-01'],
  ['2026-12-01 08:00', '2026-12-01'],
  ['2026/12/1', '2026/12/1'],
  ['2026/02/30', '2026/02/30'],
])('the date %s leaves its form as %s', (typed, day) => {
  const form = host();
  form.innerHTML = `<input id="day" class="date-picker" value="${typed}"><input id="note" value="${typed}">`;
  expect(getDataFromUi(form, { day: '', note: '' })).toEqual({ day, note: typed });
});
