/*
 * Sends encoded forms through decodeForm and then revive, so each row pairs the text on the wire
 * with the typed values or the refusal that comes of it.
 */
import { expect, test } from 'vitest';
import { amount, count, flag, id, list, nested, text, texts } from '../../src/models/fields';
import { decodeForm } from './form';
import { revive } from './revive';

const plain = { text, id, amount, count, flag };
const lists = { texts, rows: list({ flag, texts }), inner: nested({ id }), opaque: nested({}) };
/**
 * Lists that the form leaves out come back empty, and toStrictEqual tells empty from absent.
 */
const vanished = { texts: [], rows: [] };

// 007 and 9007199254740993 stay strings, because as numbers they would lose the zeros or the last
// digit.
test.each([
  ['text=0042&id=42&amount=-12.50&count=0&flag=false', { text: '0042', id: 42, amount: -12.5, count: 0, flag: false }],
  ['text=true&id=007', { text: 'true', id: '007' }],
  ['text=null&id=9007199254740993', { text: 'null', id: '9007199254740993' }],
  ['text=&id=&amount=null&count=&flag=null', { text: '' }],
  ['id=SELF&ajax_key=1&meta[type]=Memo', { id: 'SELF' }],
])('revives the plain values of %s', (form, values) => {
  expect(revive(plain, decodeForm(form))).toStrictEqual(values);
});

// A plain value is split at its commas, while texts[]=a,b is one element that holds a comma.
test.each([
  ['', {}],
  ['texts=01,02&rows=', { texts: ['01', '02'] }],
  [
    'inner={"id":7}&rows={"flag":true,"texts":["a"]},{"flag":null}',
    { inner: { id: 7 }, rows: [{ flag: true, texts: ['a'] }, { texts: [] }] },
  ],
  ['texts[]=a,b', { texts: ['a,b'] }],
  ['rows[0][flag]=true&rows[0][tmp_label]=x', { rows: [{ flag: true, texts: [] }] }],
  ['inner[id]=1&inner[other]=2&opaque[other]=2', { inner: { id: 1 }, opaque: { other: '2' } }],
])('revives the lists and structures of %j', (form, values) => {
  expect(revive(lists, decodeForm(form))).toStrictEqual({ ...vanished, ...values });
});

test.each([
  'flag=yes',
  'count=1.5',
  'amount=R12',
  'amount=NaN',
  'amount=0x10',
  'text[a]=1',
  'id[]=1',
  'inner=1',
  'inner={',
  'rows[]=1',
  'rows[a]=1',
])('refuses %s, naming the field', (form) => {
  // The match is an array whose string form is its one element, the field's name.
  expect(() => revive({ ...plain, ...lists }, decodeForm(form))).toThrow(`The field ${form.match(/\w+/)} must be`);
});
