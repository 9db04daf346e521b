/*
 * Exercises the doctor select, the conversions between contacts and doctors, the settings pane and
 * the add form against a simulated page and server. A test first calls a controller, which sends a
 * request, then answers that request by hand, and then works the controls and looks at the
 * callbacks, the texts or the next request. The session stored before each test decides who counts
 * as the practice's own doctor, so the contacts below and that session must be changed together.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { click, consoleLines, enter, host, storeSession, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { findAll } from '../../toolkit';
import { controller, newController } from '../../utils';
import type { DoctorContact } from './doctors';

const contact = (id: number, firstName: string, lastName: string, number: string, mpNumber: string) => ({
  practice_contact_id: id,
  practice_contact_doctor_first_name: firstName,
  practice_contact_doctor_last_name: lastName,
  practice_contact_practice_number: number,
  practice_contact_practice_hpcsa_number: mpNumber,
});
/**
 * `own` matches the session in practice number, MP number and last name. `partner` shares just the
 * practice number, and `locum` shares none of them. The markup in the name of `locum` has to come
 * out as plain text wherever it is shown.
 */
const own = contact(11, 'Thandi', 'Mokoena', '0100001', 'MP1');
const locum = contact(12, 'piet', '<i>Nel</i>', '0100002', 'MP2');
const partner = contact(13, 'Aisha', 'Moosa', '0100001', 'MP3');

const answerContacts = (rows = [own, locum, partner]) => answer('PracticeContact', { practice_contact_result: rows });
const contacts = () => controller('PracticeContact');

/**
 * The getter answers before it returns, so the mock can be read on the next line. A null answer
 * becomes undefined here.
 */
function chosenId(el: HTMLElement): unknown {
  const cb = vi.fn();
  contacts().handleGetSelectDoctor(el, cb);
  return cb.mock.lastCall?.[1]?.practice_contact_id;
}

/**
 * The picks come from the controller's cache and the target is ignored, hence a selector that
 * matches nothing.
 */
function pickedIds(): unknown {
  const cb = vi.fn();
  contacts().handleGetSelectDoctorMulti('#unused', cb);
  return cb.mock.lastCall?.[1]?.map((pick: DoctorContact) => pick.practice_contact_id);
}

beforeEach(() =>
  storeSession({
    employer_practice_number: '0100001',
    employer_practice_hpcsa_number: 'MP1',
    employer_practice_last_name: 'MOKOENA',
  }),
);

describe('the select', () => {
  // Without a preselection the first doctor, 11, is answered, yet reads back as undefined because
  // he is the practice's own. The text "12" finds the numeric id 12. The id 99 is not listed, so
  // nothing is answered, not even the first doctor.
  test.each([
    { val: '...', answered: [11], read: undefined },
    { val: '12', answered: [12], read: 12 },
    { val: 11, answered: [11], read: undefined },
    { val: 99, answered: [], read: undefined },
  ])('with $val it answers $answered at once and reads back $read', ({ val, answered, read }) => {
    const [elId, cb] = [host(), vi.fn()];
    contacts().handleSetViewSelect({ elId, val, immReturn: true }, cb);
    expect(chosenId(elId)).toBeUndefined();
    // The own doctor comes last in this answer, so an answer of 11 for "..." also shows that he is
    // moved to the front.
    answerContacts([locum, partner, own]);
    expect(cb.mock.calls.map(([, doctor]) => doctor.practice_id)).toEqual(answered);
    expect(chosenId(elId)).toBe(read);
  });

  test('goes on working from its own list when the cache starts again', () => {
    const [elId, cb] = [host(), vi.fn()];
    contacts().handleSetViewSelect({ elId }, cb);
    answerContacts();
    // The new controller starts with an empty cache and reads a shorter list. Position 1 is
    // contact 12 in the first list and contact 13 in the second, so the older select must still
    // look up its own rows.
    newController('PracticeContact').handleSetViewSelect({ elId: host() }, () => {});
    answerContacts([own, partner]);
    enter({ 'practiceContact-select': '1' }, elId);
    // Without `immReturn` the callback gets the contact itself, with the display name added, and
    // not a converted doctor.
    expect(cb.mock.calls).toEqual([[null, { ...locum, tmp_practice_name: 'DR piet <i>Nel</i>' }]]);
    expect(chosenId(elId)).toBe(12);
  });

  test('of several starts with the own doctor, who reads back as SELF and keeps the real id elsewhere', () => {
    const cb = vi.fn();
    contacts().handleSetViewSelect({ elId: host(), val: '...', multi: true, initSession: true, immReturn: true }, cb);
    // The third contact now has the own MP number as well and so starts out picked. His last name
    // differs from that of the session, so he keeps the id 13 where the first becomes SELF.
    answerContacts([locum, own, { ...partner, practice_contact_practice_hpcsa_number: 'MP1' }]);
    expect(pickedIds()).toEqual(['SELF', 13]);
    enter({ 'practiceContact-select': '2' });
    const answered = cb.mock.calls.map(([, doctors]) =>
      doctors.map((doctor: { practice_id: number }) => doctor.practice_id),
    );
    // The first two answers come from picking the two own doctors in turn, and the third is the
    // immediate one, which holds just the first doctor. The fourth follows the choice of position
    // 2, the locum, and still contains 13, so the immediate answer has not touched the picks.
    expect(answered).toEqual([[11], [11, 13], [11], [11, 13, 12]]);

    // Drawing a select of several empties the earlier picks, and without `initSession` nobody is
    // picked in their place.
    contacts().handleSetViewSelect({ elId: host(), multi: true }, cb);
    expect(pickedIds()).toBeUndefined();
  });
});

test('a contact converts to a doctor, and a doctor to the heading of a report', () => {
  const doctor = contacts().convertPracticeContactToPractice(partner);
  expect(doctor).toMatchObject({ practice_id: 13, practice_name: 'DR A MOOSA', practice_hpcsa_number: 'MP3' });
  // A display name that is already there wins over the one built from title, initial and last
  // name; both end up in capitals.
  expect(contacts().convertPracticeContactToPractice({ ...partner, tmp_practice_name: 'DR Aisha Moosa' })).toEqual({
    ...doctor,
    practice_name: 'DR AISHA MOOSA',
  });
  // An empty name is rebuilt from the parts: DR, A and MOOSA.
  expect(contacts().convertPracticeToEmployerPractice({ ...doctor, practice_name: '' })).toEqual({
    employer_practice_id: 13,
    employer_practice_name: 'DR A MOOSA',
    employer_practice_number: '0100001',
    employer_practice_hpcsa_number: 'MP3',
    employer_practice_active: 'Y',
    employer_practice_doctor_title: 'DR',
    employer_practice_doctor_initials: 'A',
    employer_practice_doctor_last_name: 'MOOSA',
  });
});

// Contact 10 has a foreign number and is kept by his position alone, while `partner` is kept by
// his number. That leaves the locum as the one with a button.
test("the pane offers no removal of the first doctor, nor of one with the practice's own number", () => {
  contacts().handleSetView({ el: host() });
  answerContacts([contact(10, 'Jo', 'Tau', '0100009', 'MP9'), partner, locum]);
  const controls = findAll(document, '.row :not(.display-none) > button');
  expect(controls.map(({ title }) => title)).toEqual(['Click To Remove DR piet <i>Nel</i>']);
  controls[0]?.click();
  click('Delete Item');
  expect(lastRequest('PracticeContact').fields).toEqual({
    practice_contact_id: '12',
    practice_contact_active: 'false',
  });
});

describe('the add form', () => {
  // Fills the other three inputs with acceptable values, so that the practice number alone decides
  // the outcome.
  function save(practice_number: string): ReturnType<typeof vi.fn> {
    const cb = vi.fn();
    controller('PracticeContactNew').handleSetView({}, cb);
    enter({ practice_doctor_first_name: 'Jo', practice_doctor_last_name: 'Tau', practice_hpcsa_number: 'MP9' });
    enter({ practice_number });
    click('Save Doctor');
    return cb;
  }

  // In turn: an empty number, two with a letter among the digits, and one of eight digits where
  // seven are the limit.
  test.each([
    ['', /^All inputs are required/],
    ['12a4567', /number required/i],
    ['0l42857', /number required/i],
    ['00123456', /incorrect practice number/],
  ])('refuses the practice number "%s"', (number, message) => {
    save(number);
    expect(texts('#practicecontactnew-validation')[0]).toMatch(message);
    expect(requestsFor('PracticeContactNew')).toEqual([]);
  });

  test('does not hand on a doctor that the server refused', () => {
    const cb = save('0012345');
    lastRequest('PracticeContactNew').refuse('Taken.');
    expect(cb.mock.calls).toEqual([[expect.stringContaining('Taken.'), null]]);
    expect(consoleLines()).toEqual([expect.stringContaining('Taken.')]);
  });

  // The first request is the pane's own. The second shows that the form calls back on a lost
  // answer too, and that this callback reloads the pane.
  test('has the pane read its list again when the answer is lost, for the doctor may have been stored', () => {
    contacts().handleSetView({ el: host() });
    answerContacts([own]);
    click('Add Attending Doctor');
    enter({ practice_doctor_first_name: 'Aisha', practice_doctor_last_name: 'Moosa' });
    enter({ practice_number: '0100001', practice_hpcsa_number: 'MP3' });
    click('Save Doctor');
    lastRequest('PracticeContactNew').onerror?.();
    expect(requestsFor('PracticeContact')).toHaveLength(2);
    expect(consoleLines()).toHaveLength(1);
  });
});
