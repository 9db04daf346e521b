/** The input blocks of an account's people. Each keeps the person whom it was drawn for, so no two are ever mixed. */

import type { Rec } from '../../models';
import { PERSON_DETAIL_NAMES } from '../../models/accounts/person';
import type { DependantPerson } from '../../models/membership/records';
import { find, findAll, setSelectKeeping } from '../../toolkit';
import { controller, drawMore, fill, getDataFromUi, isSameId, Store, utils } from '../../utils';
import { views } from '../../views';
import { isInactive } from '../accounts/composite';
import { fullNameOf } from '../accounts/people';
import { CODE, MAIN, setViewCover } from './cover';

export const BLOCK = '.medicalschemedependent';

const REQUIRED = ['person_title', 'person_first_name', 'person_last_name', 'person_id_number', 'person_dob'] as const;

const drawnFor = new WeakMap<Element, DependantPerson>();

/** As a block shows them. */
export const asDrawn = (person: DependantPerson): DependantPerson => ({
  ...person,
  person_dob: utils.datetime.setFriendlyMcDob(person.person_dob),
});

/** Nobody for a block that was drawn empty. */
export const personOf = (block: Element): DependantPerson | undefined => drawnFor.get(block);

function setViewStatus(block: Element, person: DependantPerson | undefined): void {
  const inactive = isInactive(person);
  block.classList.toggle('border-red', inactive);
  const status = inactive ? utils.stringz.get('%stringz_accountstatus_inactive%') : '';
  find(block, '.medicalschemedependent-options > span').textContent = status ?? '';
}

/** With `withOptions`, the block has the control that opens its person's option menu. */
export function appendBlock(container: Element, person: DependantPerson | undefined, withOptions = false): HTMLElement {
  const { formInputMain, formInputMainRemove } = views.MedicalSchemeDependent;
  const template = fill(withOptions ? formInputMainRemove : formInputMain, {
    icon: views.Image.iconInfoPng,
    function: 'MedicalSchemeDependentNew.handleDoInfoDepUi',
  });
  drawMore(container, template, { ...Store.Person(person), tmp_name: fullNameOf(person) });

  const block = find(container, `${BLOCK}:last-child`);
  setViewStatus(block, person);
  if (person) drawnFor.set(block, person);
  controller('Person').setViewWidgets(block, person ?? {});
  setViewCover(block, person ?? {});
  utils.validation.setUiRequired(block, REQUIRED);
  return block;
}

/** What a block's inputs hold. */
const HELD = [...PERSON_DETAIL_NAMES, CODE, MAIN] as const;

const inputsOf = (block: Element) => findAll<HTMLInputElement>(block, 'input, select');

/** Shows in their blocks what has become of the people since they were drawn. */
export function updateBlocks(container: Element, people: readonly DependantPerson[]): void {
  for (const block of findAll(container, BLOCK)) {
    const person = people.find(({ person_id }) => isSameId(person_id, personOf(block)?.person_id));
    if (person) updateBlock(block, person);
  }
}

/** What the user has typed or chosen stays, and so does the focus. */
export function updateBlock(block: HTMLElement, person: DependantPerson): void {
  const drawn = asDrawn(person);
  const known = personOf(block);
  drawnFor.set(block, drawn);
  setViewStatus(block, drawn);
  if (known && HELD.every((name) => (known[name] || '') === (drawn[name] || ''))) return;
  const scratch = document.createElement('div');
  const [before = [], after = []] = [known, drawn].map((one) => inputsOf(appendBlock(scratch, one)));
  for (const [i, input] of inputsOf(block).entries()) {
    const [was, is] = [before[i], after[i]];
    if (!is || input.value !== was?.value || input.checked !== was.checked) continue;
    if (input instanceof HTMLSelectElement) setSelectKeeping(input, is.value);
    else Object.assign(input, { value: is.value, checked: is.checked });
  }
  utils.validation.setUiRequired(block, REQUIRED);
}

function isBlank(block: Element): boolean {
  return utils.validation.isAllEmpty(getDataFromUi(block, Store.Person()), PERSON_DETAIL_NAMES);
}

/**
 * The dependant of every block, or nothing when one fails: all are marked, and the first failure's message shows.
 * A blank block that was added is passed over.
 */
export function readBlocks(container: Element, message: Element | null): Rec<'MedicalSchemeDependent'>[] | undefined {
  const dependants: Rec<'MedicalSchemeDependent'>[] = [];
  let failed = false;
  for (const [i, block] of findAll(container, BLOCK).entries()) {
    const code = getDataFromUi(block, Store.MedicalSchemeDependent())[CODE];
    utils.validation.setUiPassed(block, [CODE], null);
    if (i > 0 && !personOf(block) && !code && isBlank(block)) {
      controller('Person').getDataFromUiValPass(block, null);
      continue;
    }
    const person: Rec<'Person'> | undefined = controller('Person').getDataFromUi(block, failed ? null : message);
    if (!person) {
      failed = true;
      continue;
    }
    person.person_id = personOf(block)?.person_id;
    const dependant = controller('MedicalSchemeDependent').convertPersonToMedicalSchemeDependent(person);
    dependant[CODE] = code;
    dependant[MAIN] = find<HTMLInputElement>(block, `[id="${MAIN}"]`).checked || undefined;
    dependants.push(dependant);
  }
  return failed || !dependants.length ? undefined : dependants;
}
