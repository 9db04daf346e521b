/*
 * Drives the Dependants form as a user would, and checks what it posts and what it tells. A test
 * opens the form with `open`, which answers the first read of the people, then types and clicks,
 * and answers or refuses each request by hand. Since requests go out one after the other, a later
 * one can be looked up only once the earlier one has been answered. `save` also answers the second
 * read that every accepted save begins with, from the rows kept in `shown`. The last tests cover
 * the select and the list of an account's people.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { TypeName } from '../../models';
import type { DependantRow } from '../../models/membership/records';
import { click, consoleLines, enter, grant, host, storeSession, texts } from '../../test/page';
import { personRow } from '../../test/people';
import { answer, lastRequest, requests, requestsFor } from '../../test/server';
import { find, findAll } from '../../toolkit';
import { controller } from '../../utils';

/**
 * Code '3' is not among the codes on offer, so Cebo shows whether such a code survives a save. Row
 * ids are the person's id plus 100: person 2 has the scheme id 102.
 */
const members = [personRow(1, 'Ayanda', '00'), personRow(2, 'Busi', '01'), personRow(3, 'Cebo', '3')];
/**
 * Without a code these rows have no scheme id either, so `open` gives their account no scheme.
 */
const privatePeople = [personRow(1, 'Ayanda'), personRow(2, 'Busi')];
const newcomer = {
  person_title: 'MR',
  person_first_name: 'Dumi',
  person_last_name: 'Dube',
  person_id_number: '9001015000080',
};

/**
 * The rows of the last `open`, which `save` gives back as the stored people unless told otherwise.
 */
let shown: DependantRow[] = [];

/**
 * The first row alone decides whether the account has a scheme. Without `people` the first read
 * stays unanswered, as while the form is still loading.
 */
function open(people?: DependantRow[]) {
  shown = people ?? [];
  const cb = vi.fn();
  const account_dependent_account = {
    account_account: { account_uuid: '1@7' },
    account_medical_scheme: people?.[0]?.medical_scheme_dependent_id ? { medical_scheme_plan_id: 5 } : undefined,
  };
  // This must come before the answer below, because it sends the read that is answered there.
  controller('AccountDependent').handleSetView({ el: host(), accountDependent: { account_dependent_account } }, cb);
  if (people) answer('MedicalSchemeDependentList', { medical_scheme_dependent_list_result: people });
  return cb;
}

/**
 * Looked up anew at each call, since blocks are added, removed and redrawn during a test.
 */
const blocks = () => findAll(document, '.medicalschemedependent');
const posts = () => requests.filter(({ method }) => method === 'POST').map(({ type }) => type);

/**
 * The values go into the last block, which is the one that the click has just added.
 */
function addPerson(values: Record<string, string>): void {
  click('Add Person');
  enter(values, blocks().at(-1));
}

/**
 * The label holds the stored first name: it still finds Ayanda after another name was typed into
 * her block.
 */
function chooseFor(name: string, action: string): void {
  find(document, `[aria-label="Options For ${name} Dube"]`).click();
  click(action);
}

/** Gives the messages that show afterwards. The people are read again first: by default, as they are on the form. */
function save(medical_scheme_dependent_list_result = shown): string[] {
  click('Update Dependants');
  const read = requestsFor('MedicalSchemeDependentList').at(-1);
  // A save that the form itself refuses sends no read. The last read is then the one from `open`,
  // which has its status already and must not be answered twice.
  if (!read?.status) read?.answer({ medical_scheme_dependent_list_result });
  return texts('.message');
}

/** Of each row that the type's last post carries: its ids, its first name, its code and its flags. */
function rowsSent(type: TypeName): string[] {
  // Values are sorted as text, so that the order of the fields does not matter: '101', '1',
  // 'Ayanda', '00' and 'true' become '00 1 101 Ayanda true', and '103' comes before '3'.
  const rows: string[][] = [];
  for (const [name, value] of Object.entries(lastRequest(type).fields)) {
    // The bracket must follow the ending directly, so `person_id` counts but `person_id_number`
    // does not. The captured number is the row's position in the post.
    const position = name.match(/dependent\[(\d+)\]\[\w+_(?:id|first_name|code|main|active)\]$/)?.[1];
    if (position) rows[Number(position)] = [...(rows[Number(position)] ?? []), value];
  }
  return rows.map((row) => row.sort().join(' '));
}

beforeEach(() => {
  storeSession();
  grant('Patient', 'EDIT');
});

test('after a removal, everybody is saved under their own ids, and a code that is not on offer is kept', () => {
  const cb = open(members);
  chooseFor('Busi', 'Remove Person');
  expect(lastRequest('MedicalSchemeDependentEdit').fields).toEqual({
    medical_scheme_dependent_edit_id: '102',
    medical_scheme_dependent_edit_active: 'false',
  });
  // The caller hears of a removal only after the server has answered, not when the request leaves.
  expect(cb).not.toHaveBeenCalled();
  answer('MedicalSchemeDependentEdit', {});
  expect(cb).toHaveBeenCalledExactlyOnceWith(null, null, true);

  // This block stays empty. It must neither be posted nor raise a message about required inputs.
  click('Add Person');
  addPerson({ ...newcomer, medical_scheme_dependent_code: '04' });
  // The stored people given here still include Busi, yet she must not be posted again after her
  // removal. The save is let through because the removal's answer sets `mayHaveStored` back to
  // false.
  expect(save()).toEqual([]);
  expect(rowsSent('MedicalSchemeDependentNew')).toEqual(['04 Dumi false']);
  answer('MedicalSchemeDependentNew', {});
  // The updates leave only once the new person is stored. Ids 101 and 103 stay with persons 1 and
  // 3, although the block between them is gone.
  expect(rowsSent('MedicalSchemeDependentEdit')).toEqual(['00 1 101 Ayanda true', '103 3 3 Cebo false']);
  // The one call is still that of the removal: a save reports after its last request.
  expect(cb).toHaveBeenCalledOnce();
  answer('MedicalSchemeDependentEdit', {});
  // The caller gets the people who were there before the save, so Dumi is not among them.
  expect(cb.mock.lastCall).toMatchObject([
    null,
    [{ medical_scheme_dependent_person_id: 1 }, { medical_scheme_dependent_person_id: 3 }],
  ]);
  // The save left `mayHaveStored` set and the form was not drawn again, so a second save is turned
  // away before it reads or posts.
  expect(save()).toEqual(['Please Refresh.']);
});

test('a save changes only what was changed on the form, and leaves what a colleague has stored since', () => {
  open(members);
  enter({ person_first_name: 'Cebisa' }, blocks()[2]);
  // Busi was not touched on the form, so her new name and code '05' are posted as stored. Cebo's
  // typed name wins over the stored one.
  save([personRow(1, 'Ayanda', '00'), personRow(2, 'Busisiwe', '05'), personRow(3, 'Cebo', '3')]);
  expect(rowsSent('MedicalSchemeDependentEdit')).toEqual([
    '00 1 101 Ayanda true',
    '05 102 2 Busisiwe false',
    '103 3 3 Cebisa false',
  ]);
});

// In the first case the stored Dumi and the typed one both have '04'. In the second, Cebo is on
// the form but no longer among the stored people.
test.each([
  ['has the same code', [...members, personRow(4, 'Dumi', '04')], 'multiple dependants with same dependant code'],
  ['has been removed', members.slice(0, 2), 'Please Refresh'],
])('nobody is saved when somebody else %s by then', (_, stored, message) => {
  open(members);
  addPerson({ ...newcomer, medical_scheme_dependent_code: '04' });
  expect(save(stored)).toEqual([expect.stringContaining(message)]);
  expect(posts()).toEqual([]);
  // Nothing was posted, so `mayHaveStored` is false and the blocks are not drawn again, which
  // would lose the typed person.
  expect(blocks().at(-1)?.querySelector('#person_first_name')).toHaveProperty('value', 'Dumi');
});

test('a refused new person stays in the form, nobody else is stored, and all can be saved once corrected', () => {
  open(privatePeople);
  addPerson(newcomer);
  save();
  // Counted before the refusal, to show that a refusal of the first request does not lead to
  // another read.
  const reads = requestsFor('MedicalSchemeDependentList').length;
  lastRequest('AccountDependentNew').refuse('Known already.');
  expect(requestsFor('MedicalSchemeDependentList')).toHaveLength(reads);
  // The update of Ayanda and Busi was next in line. `sendAll` drops the rest when nothing can have
  // been stored yet.
  expect(posts()).not.toContain('AccountDependentEdit');
  enter({ person_first_name: 'Dumisani' }, blocks().at(-1));
  save();
  expect(rowsSent('AccountDependentNew')).toEqual(['Dumisani']);
});

test('a save that cannot read the people again is told, and keeps what was typed', () => {
  open(members);
  enter({ person_first_name: 'Cebisa' }, blocks()[2]);
  click('Update Dependants');
  // The read fails before any post, so the form is left as it is and the next save starts with a
  // read of its own.
  lastRequest('MedicalSchemeDependentList').ontimeout?.();
  expect(consoleLines()).toEqual([expect.stringContaining('Not everything could be loaded')]);
  save();
  expect(rowsSent('MedicalSchemeDependentEdit')).toContain('103 3 3 Cebisa false');
});

test('the people of a private account are saved without the scheme', () => {
  open(privatePeople);
  addPerson(newcomer);
  save();
  answer('AccountDependentNew', {});
  // New people go first, so that a refusal of one leaves the others unchanged.
  expect(posts()).toEqual(['AccountDependentNew', 'AccountDependentEdit']);
  expect(rowsSent('AccountDependentNew')).toEqual(['Dumi']);
  expect(rowsSent('AccountDependentEdit')).toEqual(['1 Ayanda', '2 Busi']);
});

test('a person whom the scheme did not cover moves to it, once they have a code of their own', () => {
  open([personRow(1, 'Ayanda', '00'), personRow(2, 'Busi')]);
  // Ayanda's scheme id gives the account a scheme, so Busi needs a code as well.
  expect(save()).toEqual(['Dependants missing codes.']);
  enter({ medical_scheme_dependent_code: '00' }, blocks()[1]);
  expect(save()).toEqual(['There are multiple dependants with same dependant code.']);
  enter({ medical_scheme_dependent_code: '01' }, blocks()[1]);
  // Each block has a switch with this id, and `find` takes the first: Ayanda's goes off and nobody
  // is main.
  find(document, '#medical_scheme_dependent_main').click();
  expect(save()).toEqual(['Invalid input, Main Member required.']);
  expect(posts()).toEqual([]);

  // Ayanda's switch goes on, then Busi's, which takes the role over: Busi is posted with true and
  // Ayanda with false.
  for (const mainSwitch of findAll(document, '#medical_scheme_dependent_main')) mainSwitch.click();
  save();
  expect(rowsSent('MedicalSchemeDependentNew')).toEqual(['01 2 Busi true']);
  answer('MedicalSchemeDependentNew', {});
  expect(rowsSent('MedicalSchemeDependentEdit')).toEqual(['00 1 101 Ayanda false']);
  answer('MedicalSchemeDependentEdit', {});
  // Busi is set inactive on the account's own list last, after the scheme has taken her, so a
  // refusal by the scheme cannot leave her on neither.
  expect(rowsSent('AccountDependentEdit')).toEqual(['2 Busi false']);
});

test("a later block leaves an earlier one's message, and a stored person who was blanked is not passed over", () => {
  open([...privatePeople, personRow(3, 'Cebo')]);
  // The third block is valid and is checked later. It must not clear the message about the second.
  enter({ person_id_number: '' }, blocks()[1]);
  expect(save()).toEqual(['Invalid input, RSA ID required.']);
  // An added block with nothing in it is skipped, but this one belongs to a stored person, so it
  // is refused instead.
  enter({ person_title: 'Default', person_first_name: '', person_last_name: '', person_dob: '' }, blocks()[1]);
  expect(save()).toEqual(['All inputs are required.']);
  expect(posts()).toEqual([]);
});

test('a save before the people are there says so', () => {
  open();
  expect(save()).toEqual(['The people on this account must be loaded before you can save.']);
});

test('a save that was stored in part reads the people again, and they can be saved again', () => {
  const cb = open(privatePeople);
  for (const person_first_name of ['Dumi', 'Ela']) addPerson({ ...newcomer, person_first_name });
  save();
  answer('AccountDependentNew', {});
  // Dumi is stored by now, so the refusal of Ela does not stop the update that follows. The error
  // is reported when that has ended too.
  lastRequest('AccountDependentNew').refuse('Known already.');
  answer('AccountDependentEdit', {});
  expect(consoleLines().join()).toContain('Known already.');
  expect(cb).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('Known already.'), null);

  // The failure had the form drawn again, which reads the people anew and allows another save. The
  // two typed blocks are gone.
  answer('MedicalSchemeDependentList', { medical_scheme_dependent_list_result: privatePeople });
  expect(blocks()).toHaveLength(2);
  expect(save()).toEqual([]);
  expect(requestsFor('AccountDependentEdit')).toHaveLength(2);
});

test('the success of one removal does not stand beside the failure of the next', () => {
  open(members);
  // Puts up the message of an earlier success, which the next attempt must take down before it
  // posts.
  controller('PopUp').handleSetViewLocal('%stringz_popup_dependentupdated%');
  chooseFor('Busi', 'Remove Person');
  lastRequest('MedicalSchemeDependentEdit').refuse();
  expect([consoleLines().length, texts('#popup')]).toEqual([1, []]);
});

test.each([true, 1])('the main member stays, with the flag %s', (main) => {
  // The flag can come as a boolean or a number. The cast gets the 1 past the field's type.
  open([{ ...personRow(1, 'Ayanda', '00'), medical_scheme_dependent_main: main as never }, personRow(2, 'Busi', '01')]);
  chooseFor('Ayanda', 'Remove Person');
  expect([texts('.message'), posts()]).toEqual([['Cannot remove main member.'], []]);
});

test('the last person stays, whatever blocks were added', () => {
  open(privatePeople);
  chooseFor('Ayanda', 'Remove Person');
  expect(lastRequest('AccountDependentEdit').fields).toEqual({
    account_dependent_edit_id: '1',
    account_dependent_edit_active: 'false',
  });
  answer('AccountDependentEdit', {});
  // An added block that was never saved does not count as a person who remains, so Busi is still
  // the last.
  addPerson(newcomer);
  chooseFor('Busi', 'Inactivate Person');
  expect(texts('.message')).toEqual(['Account requires dependants.']);
  expect(posts()).toHaveLength(1);
});

test('an inactive main member, though alone, can be made active again, and the form follows without losing a word', () => {
  const medical_scheme_dependent_person_status = { person_status_name: 'inactive' };
  const cb = open([{ ...personRow(1, 'Ayanda', '00'), medical_scheme_dependent_person_status }]);
  // Gives the status shown in each block and the number of elements with a red border.
  const look = () => [texts('.medicalschemedependent-options'), findAll(document, '.border-red').length];
  enter({ person_first_name: 'Ayandiswa' });
  expect(look()).toEqual([['Inactive'], 1]);
  chooseFor('Ayanda', 'Reactivate Person');
  expect(lastRequest('PersonStatusNew').fields).toEqual({
    person_status_new_person_id: '1',
    person_status_new_status: 'reactive',
  });
  // Only the status is brought into the block, without another read, so the typed first name
  // stays.
  answer('PersonStatusNew', {});
  expect(cb).toHaveBeenCalledExactlyOnceWith(null, null, true);
  expect(look()).toEqual([[''], 0]);
  expect(find(document, '#person_first_name')).toHaveProperty('value', 'Ayandiswa');
  chooseFor('Ayanda', 'Inactivate Person');
  expect(texts('.message')).toEqual(['Cannot remove main member.']);
});

test('whoever was made inactive by mistake can be made active again at once', () => {
  open(members);
  chooseFor('Busi', 'Inactivate Person');
  answer('PersonStatusNew', {});
  expect(texts('.medicalschemedependent-options')).toEqual(['', 'Inactive', '']);
  // The menu offers this only because the block has followed the new status.
  chooseFor('Busi', 'Reactivate Person');
  expect(lastRequest('PersonStatusNew').fields.person_status_new_status).toBe('reactive');
});

test('without the right to edit patients, nobody is removed or saved', () => {
  // Stores the session again without the grant from `beforeEach`, so the right to edit is gone.
  storeSession();
  open(members);
  for (const attempt of [() => chooseFor('Busi', 'Remove Person'), save]) {
    attempt();
    expect(findAll(document, 'dialog #insufficientprivileges')).toHaveLength(1);
    // Closes the dialog, so that the next attempt's is counted by itself.
    controller('Lightbox').removeViewFullscreen();
  }
  expect(blocks()).toHaveLength(3);
  expect(posts()).toEqual([]);
});

test("the statement's select answers at once with everybody, then with the person chosen", () => {
  // Two people share the name Busi Dube, so their labels get the ID number added. Ayanda's name is
  // unique and stays short.
  const people = [...privatePeople, personRow(3, 'Busi', '00')];
  const rows = controller('AccountDependent').convertMedicalToAccountDependents(people);
  const cb = vi.fn();
  const labels = { label: '%stringz_report_dependent%', switchFirstLabel: '%stringz_report_alldependents%' };
  controller('AccountDependentSelect').handleSetViewSelect({ el: host(), accountUuid: '1@7', ...labels }, cb);
  answer('MedicalSchemeDependentList', { medical_scheme_dependent_list_result: people });
  const offered = ['All Dependants', 'Ayanda Dube', 'Busi Dube, 8001010002080', 'Busi Dube, 8001010003080'];
  expect(texts('option')).toEqual(offered);
  // The value is the position among the people, not an id: '1' is the second row, the first Busi.
  enter({ accountDependentselect: '1' });
  expect(cb.mock.calls.map(([, chosen]) => chosen)).toEqual([rows, rows[1]]);
});

test('a row of a page that was added answers with its own person', () => {
  const [el, cb, list] = [host(), vi.fn(), controller('AccountDependentList')];
  const [first, second] = controller('AccountDependent').convertMedicalToAccountDependents(privatePeople);
  list.setViewButton({ el, accountDependentListResults: [first ?? {}] }, cb);
  // Each call passes a single row, so a position counted within the call would be 0 both times.
  // The last button must still answer with `second`.
  list.setViewButton({ el, accountDependentListResults: [second ?? {}], append: true }, cb);
  findAll(el, '[data-click]').at(-1)?.click();
  expect(cb).toHaveBeenCalledExactlyOnceWith(null, second);
});
