/** Saves that read first: what is posted, and when, although the user has gone on before the read was answered. */
import { beforeEach, expect, test } from 'vitest';
import type { TypeName } from '../../models';
import { click, consoleLines, enter, grant, host, storeSession, texts } from '../../test/page';
import { personRow } from '../../test/people';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { controller } from '../../utils';

const person = {
  person_title: 'MS',
  person_first_name: 'Ann',
  person_last_name: 'Dube',
  person_id_number: '9001010123084',
  person_dob: '1990-01-01',
};
const user = { user_id: 1, user_person: { person_id: 5, ...person }, user_privilege: [{ privilege_id: '12' }] };

/**
 * For each form: the read that its save begins with, the write that follows, the input typed into,
 * and the answer that `stored` gives to the read, both when the form opens and when it is saved.
 */
const forms = {
  'the memo board': {
    read: 'PracticeMemo',
    post: 'MemoNew',
    input: 'memo_memo',
    stored: { practice_memo_result: [{ memo_memo: 'old' }] },
    open: () => controller('PracticeMemo').handleSetView({ el: host() }),
    save: 'Update',
  },
  "an account's people": {
    read: 'MedicalSchemeDependentList',
    post: 'AccountDependentEdit',
    input: 'person_first_name',
    stored: { medical_scheme_dependent_list_result: [personRow(1, 'Ann')] },
    open() {
      const accountDependent = { account_dependent_account: { account_account: { account_uuid: '1@7' } } };
      controller('AccountDependent').handleSetView({ el: host(), accountDependent }, () => {});
    },
    save: 'Update Dependants',
  },
  'a user': {
    read: 'PracticeUserList',
    post: 'PracticeUser',
    input: 'person_first_name',
    stored: { practice_user_list_result: [user] },
    open() {
      // This form takes one answer more than the others. The first list answer draws the users,
      // and the click on one of them reads the list again, which `save` then answers.
      controller('PracticeUser').handleSetView({ el: host() });
      answer('PracticeUserList', { practice_user_list_result: [user] });
      click('Ann');
    },
    save: 'Update User',
  },
} satisfies Record<
  string,
  { read: TypeName; post: TypeName; input: string; stored: object; open(): void; save: string }
>;

/** Presses Save with "Mine" in the form. Gives the form's input. */
function save({ open, read, stored, input, save }: (typeof forms)[keyof typeof forms]): Element | null {
  open();
  // Answers the read that opens the form. The click on the save button starts a second read of the
  // same type, which is left unanswered, so that each test decides what happens to it.
  lastRequest(read).answer(stored);
  enter({ [input]: 'Mine' });
  click(save);
  return document.querySelector(`#${input}`);
}

/** Closes the overlay and goes on to another tab, which takes the form's place. */
function goOn(): void {
  controller('Loading').removeViewFullscreen();
  // Emptying the page takes the form's inputs out of the document, so what is posted later can't
  // be read from the screen.
  document.querySelector('#app > *')?.replaceChildren();
}

beforeEach(() => {
  storeSession();
  grant('Patient', 'EDIT');
});

test.each(Object.entries(forms))('%s: the form is locked until the end, and then shows the outcome', (_, form) => {
  // May refer to `input` before its declaration, as it is first called after `save` has returned.
  const isLocked = () => !!input?.closest('[inert]');
  const input = save(form);
  expect(isLocked()).toBe(true);
  lastRequest(form.read).answer(form.stored);
  // The answered read is only half of the act: `saveFresh` has now sent the write, and the lock
  // must hold until that ends too.
  expect(isLocked()).toBe(true);
  // A refused write unlocks the form again, so the user can correct it, and leaves one line in the
  // console.
  lastRequest(form.post).refuse('Too long.');
  expect([isLocked(), consoleLines().length]).toEqual([false, 1]);
});

test.each(Object.entries(forms))('%s: what stood there at the click is posted wherever the user is', (_, form) => {
  save(form);
  goOn();
  lastRequest(form.read).answer(form.stored);
  // The read brought back the stored text, such as "Ann", yet "Mine" must be posted. All values
  // are searched because the field's name differs from form to form.
  expect(Object.values(lastRequest(form.post).fields)).toContain('Mine');
  lastRequest(form.post).answer({});
  expect(texts('#popup')).toEqual([expect.stringContaining('Has Been Carried Out')]);
});

test.each(Object.entries(forms))(
  '%s: a read that fails is told wherever the user is, and nothing is sent',
  (_, form) => {
    save(form);
    goOn();
    // Lets the read time out. `saveFresh` then ends the act with the error in words and doesn't
    // call `send`, which is why no write may be found below.
    lastRequest(form.read).ontimeout?.();
    expect(consoleLines()).toEqual([expect.stringContaining('Not everything could be loaded')]);
    expect(requestsFor(form.post)).toEqual([]);
  },
);
