/*
 * Covers two ways of working with an account's dependants: the dialog that gives them codes, and
 * the select that picks one of them. Both tests act on the page as a user would and then compare
 * the calls that reached the callback. The first walks through the refusals in the order in which
 * the dialog makes them; the second follows the answers from loading to the last choice.
 */
import { expect, test, vi } from 'vitest';
import { click, enter, host, texts } from '../../test/page';
import { personRow } from '../../test/people';
import { answer, lastRequest } from '../../test/server';
import { find, findAll } from '../../toolkit';
import { controller } from '../../utils';

test('the code dialog wants a code of their own for everybody and one main member', () => {
  // No rule of the tables takes a flag of 1, so their switches must not either.
  const people = [{ ...personRow(1, 'Ayanda'), medical_scheme_dependent_main: 1 as never }, personRow(2, 'Busi')];
  const cb = vi.fn();
  controller('MedicalSchemeDependent').handleSetViewDependentCodeUpdate({ medicalSchemeDependent: people }, cb);
  const [first, second] = findAll(document, '.row:not(.row-heading)');
  // Saves and returns the messages then on the page. An empty list means that the codes were
  // accepted.
  function confirm(): string[] {
    click('Save Dependants');
    return texts('#medicalschemedependent-validation');
  }

  // The flag of 1 on the first row must leave its switch off.
  expect(findAll(document, 'input:checked')).toEqual([]);
  enter({ medical_scheme_dependent_code: '01' }, first);
  // The second row still has no code.
  expect(confirm()).toEqual(['Dependants missing codes.']);
  enter({ medical_scheme_dependent_code: '01' }, second);
  // Both rows now have '01', yet the missing main member is told before the repeated code.
  expect(confirm()).toEqual(['Main member required.']);
  // Both switches are clicked in turn and one stays on, so turning on the second turns off the
  // first. That is why Busi ends up as main member.
  for (const mainSwitch of findAll(document, '#medical_scheme_dependent_main')) mainSwitch.click();
  expect(findAll(document, 'input:checked')).toHaveLength(1);
  expect(confirm()).toEqual(['There are multiple dependants with same dependant code.']);
  enter({ medical_scheme_dependent_code: '00' }, second);
  expect(confirm()).toEqual([]);

  // There is a single call, so none of the three refused attempts reached the callback.
  expect(cb.mock.calls).toMatchObject([
    [
      null,
      [
        { medical_scheme_dependent_code: '01', medical_scheme_dependent_main: false },
        { medical_scheme_dependent_code: '00', medical_scheme_dependent_main: true },
      ],
    ],
  ]);
});

test('the patient select answers at once for the person named, and then for every choice', () => {
  const scheme = { medical_scheme_admin: 'Karoo', medical_scheme_plan: 'Plus' };
  const people = [
    { ...personRow(1, 'Ayanda', '00'), medical_scheme_dependent_medical_scheme: scheme },
    personRow(2, '<b>'),
    personRow(3, '<b>'),
  ];
  // The person named is the second row, which is what the select must start with.
  const medicalSchemeDependentEdit = {
    medical_scheme_dependent_edit_account_uuid: '1@7',
    medical_scheme_dependent_edit_person_id: '2',
  };
  const cb = vi.fn();
  controller('MedicalSchemeDependentEdit').handleSetViewSelect(
    { el: host(), activeOnly: true, medicalSchemeDependentEdit },
    cb,
  );
  expect(lastRequest('MedicalSchemeDependentList').fields).toEqual({
    medical_scheme_dependent_list_include_all: 'true',
    medical_scheme_dependent_list_account_uuid: '1@7',
    medical_scheme_dependent_list_active_only: 'true',
  });
  answer('MedicalSchemeDependentList', { medical_scheme_dependent_list_result: people });
  // Ayanda's label has code and scheme. The other two share a name and are told apart by the
  // number after it, and their '<b>' has to appear as text.
  expect(texts('option')).toEqual([
    'Please Select',
    '00 - Ayanda Dube Karoo Plus',
    '<b> Dube, 8001010002080',
    '<b> Dube, 8001010003080',
  ]);
  // Option values are positions in the list, so '1' stands for `people[1]`, the person with id 2.
  expect(find<HTMLSelectElement>(document, 'select').value).toBe('1');

  enter({ medical_scheme_dependent: '0' });
  enter({ medical_scheme_dependent: 'Default' });
  // The first call comes from loading and brings the whole list as well. The later ones carry only
  // the row: '0' gives `people[0]`, and 'Default' gives undefined.
  expect(cb.mock.calls).toEqual([
    [null, people[1], people],
    [null, people[0]],
    [null, undefined],
  ]);
});
