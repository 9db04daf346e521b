/*
 * Tests the membership form and the pickers of administrators and plans against a simulated
 * server. Requests stay open until a test answers or refuses them, so each test decides what has
 * arrived when the form is read. The form asks in a chain: the stored membership if there is an
 * account, then the administrators, then the plans of the chosen one. Answers must therefore be
 * given in that order, except where a test is about a late one.
 */
import { expect, test, vi } from 'vitest';
import { consoleLines, enter, host, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { find, findAll } from '../../toolkit';
import { controller } from '../../utils';

const admin = (id: number, name: string) => ({ medical_scheme_admin_id: id, medical_scheme_admin_name: name });
const plan = (id: number, name: string) => ({ medical_scheme_plan_id: id, medical_scheme_plan_name: name });
/**
 * The ids differ from the positions on purpose of no test value: the selects are entered by
 * position, so "0" picks Baobab (id 1) or Core (id 11), and "1" picks Karoo or Plus.
 */
const [baobab, karoo] = [admin(1, 'Baobab'), admin(2, 'Karoo')];
const [core, plus] = [plan(11, 'Core'), plan(12, 'Plus')];
const stored = { medical_scheme_admin: karoo, medical_scheme_plan: plus, medical_scheme_membership_code: 'K-7' };

const NOT_LOADED = 'The scheme membership and its plans must be loaded before you can save.';
const INCOMPLETE = 'All inputs are required.';

const answerAdmins = (admins = [baobab, karoo]) => lastRequest('MedicalSchemeAdmin').answer(admins);
const answerPlans = (plans = [core, plus]) => lastRequest('MedicalSchemePlan').answer(plans);

/** Draws the form. What it gives reads it: the membership, null, or the text of the refusal. */
function openForm(args: { accountUuid?: string; mainMember?: boolean } = {}): () => unknown {
  const [el, message] = [host(), host()];
  const medicalScheme = { medical_scheme_account_uuid: args.accountUuid };
  controller('MedicalSchemeNew').handleSetViewInput({ el, medicalScheme, mainMember: args.mainMember });
  return () => {
    const cb = vi.fn();
    controller('MedicalSchemeNew').handleDoSaveMedicalSchemeUiInput(el, message, cb);
    // Null is a valid answer, meaning no scheme, so the test is whether the callback was called
    // and not what it was given.
    return cb.mock.lastCall ? cb.mock.lastCall[1] : message.textContent;
  };
}

test('a new membership needs all three inputs, and no administrator means no scheme', () => {
  const read = openForm();
  answerAdmins();
  expect(read()).toBeNull();
  enter({ medical_scheme_admin_id: '0' });
  answerPlans();
  // The plans are there but none is chosen, which counts as incomplete. Before their answer the
  // same read would give the "not loaded" text.
  expect(read()).toBe(INCOMPLETE);
  enter({ medical_scheme_plan_id: '1' });
  expect(read()).toBe(INCOMPLETE);
  // The spaces around the number are trimmed before it is answered.
  enter({ medical_scheme_membership_code: ' 123 ' });
  expect(read()).toMatchObject({
    medical_scheme_admin: baobab,
    medical_scheme_plan: plus,
    medical_scheme_membership_code: '123',
  });

  // Going back to no administrator takes the plan and number inputs away, so the form answers null
  // again instead of asking for them.
  enter({ medical_scheme_admin_id: 'Default' });
  expect(texts('.field-label')).toEqual(['Scheme Administrator']);
  expect(read()).toBeNull();
});

test('a stored membership is not read as none while any part of it is on its way', () => {
  const read = openForm({ accountUuid: '1@7', mainMember: true });
  // One read before each arrival: with nothing there, with the membership but no administrators,
  // and with the administrators but no plans. Any of these taken for "no scheme" would let a save
  // remove the stored one.
  for (const arrive of [() => answer('MedicalScheme', stored), answerAdmins, answerPlans]) {
    expect(read()).toBe(NOT_LOADED);
    arrive();
  }
  expect(read()).toMatchObject(stored);
  expect(findAll(document, ':disabled')).toEqual([]);
});

test.each(['MedicalScheme', 'MedicalSchemeAdmin', 'MedicalSchemePlan'] as const)(
  'a failed %s request is reported and stops the save',
  (type) => {
    const read = openForm({ accountUuid: '1@7', mainMember: true });
    // The requests that come before the refused one have to be answered first, or the refused one
    // would not have been sent yet.
    if (type !== 'MedicalScheme') answer('MedicalScheme', stored);
    if (type === 'MedicalSchemePlan') answerAdmins();
    lastRequest(type).refuse('Down.');
    expect(consoleLines().join()).toContain('Down.');
    expect(read()).toBe(NOT_LOADED);
  },
);

test('an administrator and a plan that are no longer offered are kept, and locked for a dependant', () => {
  const read = openForm({ accountUuid: '1@7' });
  answer('MedicalScheme', stored);
  answerAdmins([baobab]);
  answerPlans([]);
  expect(read()).toMatchObject(stored);
  // The three are the administrator, the plan and the number. They are locked because a membership
  // is stored and `mainMember` is not set.
  expect(findAll(document, ':disabled')).toHaveLength(3);
});

test('another administrator drops the plan at once, and is offered neither a late list nor the stored plan', () => {
  const read = openForm({ accountUuid: '1@7', mainMember: true });
  answer('MedicalScheme', stored);
  answerAdmins();
  enter({ medical_scheme_admin_id: '0' });
  // The first request is for the stored administrator, Karoo, and the second for Baobab, picked
  // while the first was still open. They are answered in reverse, and the late Plus must not
  // replace Core.
  const [late, wanted] = requestsFor('MedicalSchemePlan');
  wanted?.answer([core]);
  late?.answer([plus]);
  expect(texts('#medical_scheme_plan_id option')).toEqual(['Plan', 'Core']);

  // The plan is chosen first, then the administrator changes. Core must not survive as a plan of
  // Karoo, so the form waits for the new list.
  enter({ medical_scheme_plan_id: '0', medical_scheme_admin_id: '1' });
  expect(read()).toBe(NOT_LOADED);
});

test('a membership number belongs to its administrator, and outlasts a change of plan alone', () => {
  const read = openForm({ accountUuid: '1@7', mainMember: true });
  const number = () => find<HTMLInputElement>(document, '#medical_scheme_membership_code').value;
  answer('MedicalScheme', stored);
  answerAdmins();
  answerPlans();
  enter({ medical_scheme_membership_code: 'K-8' });
  enter({ medical_scheme_plan_id: '0' });
  expect(number()).toBe('K-8');

  enter({ medical_scheme_admin_id: '0' });
  answerPlans([core]);
  enter({ medical_scheme_plan_id: '0' });
  // Under Baobab the number starts empty, because neither the typed K-8 nor the stored K-7 belongs
  // to it. With a plan chosen, the number is all that is missing.
  expect([number(), read()]).toEqual(['', INCOMPLETE]);
  enter({ medical_scheme_membership_code: 'B-1' });
  expect(read()).toMatchObject({ medical_scheme_admin: baobab, medical_scheme_membership_code: 'B-1' });

  // Back at the stored administrator, the stored plan and K-7 return, not the K-8 typed earlier.
  enter({ medical_scheme_admin_id: '1' });
  answerPlans();
  expect(read()).toMatchObject(stored);
});

test('the payer picker answers an administrator alone, and null for a private payment', () => {
  const cb = vi.fn();
  controller('MedicalScheme').handleSetViewSelecterInputAdminPrivate(host(), null, true, cb);
  answerAdmins();
  expect(texts('option')).toEqual(['Private Payment', 'Baobab', 'Karoo']);
  enter({ medical_scheme_admin_id: '1' });
  expect(controller('MedicalScheme').cache.medicalSchemeAdmin).toMatchObject(karoo);
  enter({ medical_scheme_admin_id: 'Default' });
  // Exactly two answers are expected, one for each pick, so loading the list must not answer by
  // itself.
  expect(cb.mock.calls.map(([, picked]) => picked)).toMatchObject([{ medical_scheme_admin: karoo }, null]);
  expect(requestsFor('MedicalSchemePlan')).toEqual([]);
});

test('the picker of several administrators answers all its picks, each once', () => {
  const cb = vi.fn();
  controller('MedicalScheme').handleSetViewSelectAdmin({ el: host() }, cb);
  answerAdmins();
  // Karoo is picked twice but answered once, and the answer keeps the order of the first picks.
  for (const position of ['1', '0', '1']) enter({ medical_scheme_admin_id: position });
  expect(cb.mock.lastCall?.[1]).toMatchObject([karoo, baobab]);
  expect(find<HTMLSelectElement>(document, 'select').value).toBe('Default');
});

// The plan's own number wins over the membership's "5", and an empty one falls back to it.
test.each([
  ['9', '9'],
  ['', '5'],
])('flattened, a plan with the pricing number "%s" gives %s', (medical_scheme_plan_med_number, expected) => {
  const nested = {
    ...stored,
    medical_scheme_plan: { ...plus, medical_scheme_plan_med_number },
    medical_scheme_med_number: '5',
  };
  expect(controller('MedicalScheme').convertMedicalSchemeFlattenCache(nested)).toEqual({
    medical_scheme_admin: 'Karoo',
    medical_scheme_admin_id: 2,
    medical_scheme_plan: 'Plus',
    medical_scheme_plan_id: 12,
    medical_scheme_membership_code: 'K-7',
    medical_scheme_med_number: expected,
  });
});
