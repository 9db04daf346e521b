/*
 * Builds records through `Store` and compares them with `declarations`, so that drift between the
 * two shows up here.
 */
import { expect, test } from 'vitest';
import { Store } from '../utils';
import { declarations } from '.';
import type { Declaration } from './fields';

test('a record holds its descriptor and the declared fields in order, and nothing else', () => {
  // A variable may carry undeclared names where a literal may not, so this compiles.
  const source = { memo_memo: 'Closed', memo_id: 3, tmp_label: 'x', meta: { type: 'Other' } };
  const memo = Store.Memo(source);
  expect(Object.keys(memo)).toEqual(['meta', ...Object.keys(declarations.Memo)]);
  expect(memo).toMatchObject({ meta: { type: 'Memo', persist: 'remote' }, memo_id: 3, memo_memo: 'Closed' });
});

test('a misspelt field does not compile, and would be dropped', () => {
  // @ts-expect-error
  expect(Store.Memo({ memo_mmeo: 'Closed' })).not.toHaveProperty('memo_mmeo');
});

test('each record has a descriptor of its own', () => {
  // Both lines write the reverse of the declared value, so a descriptor shared between calls would
  // give ['local', 'remote'] below.
  Store.Memo().meta.persist = 'local';
  Store.Session().meta.persist = 'remote';
  expect([Store.Memo().meta.persist, Store.Session().meta.persist]).toEqual(['remote', 'local']);
});

test('what a type is read by is one of its fields', () => {
  // A type without `meta.key` adds nothing.
  const unknown = Object.entries<Declaration>(declarations).flatMap(([, { meta, ...fields }]) =>
    (meta?.key ?? []).filter((name) => !(name in fields)),
  );
  expect(unknown).toEqual([]);
});
