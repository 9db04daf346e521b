import type { Callback, Rec } from '../../models';
import type { DependantPerson } from '../../models/membership/records';
import { find, findAll, toggle } from '../../toolkit';
import { Controller, controller, draw, fill, isSameId, shownIf, utils } from '../../utils';
import { views } from '../../views';
import { isMain, isStoredMain, keepExclusive } from './cover';
import { appendBlock, asDrawn, BLOCK, personOf } from './dependantBlocks';
import type { PersonAction } from './MedicalSchemeDependent';

/** Hears what was chosen in a person's option menu. A refusal is the string-table key of its reason. */
export type ActionCallback = (refusal: string | null, person: DependantPerson, action: PersonAction) => void;

interface InputArguments {
  el: HTMLElement;
  /** The first block's person. Without one the block is empty. */
  medicalSchemeDependent?: DependantPerson | null;
  /** Shows the control that adds a block. An empty first block always has it. */
  addMore?: boolean;
  /** Gives the block the control that opens the option menu. */
  remove?: boolean;
}

const SCHEME_PART = '.medicalschemedependent-dependent-details';

/** The input blocks of an account's people, and the rules of the main member. */
export class MedicalSchemeDependentNew extends Controller {
  /** `medicalSchemeDependent` holds the people whom the blocks were drawn for, as drawn. */
  cache: { blocks?: HTMLElement; cb?: ActionCallback; medicalSchemeDependent: DependantPerson[] } = {
    medicalSchemeDependent: [],
  };

  handleSetViewInput(
    { el, medicalSchemeDependent: person, addMore, remove }: InputArguments,
    cb?: ActionCallback,
  ): void {
    const host = fill(views.MedicalSchemeDependentNew.contentInput, {
      'medicalschemedependentnew-add': views.Image.iconAddPng,
      tmp_show_add: shownIf(addMore || !person),
    });
    draw(el, host);
    const blocks = find(el, '[id="medicalschemedependentnew-form"]');
    this.cache = { blocks, cb, medicalSchemeDependent: [] };
    if (person) this.addPerson(person, remove);
    else appendBlock(blocks, undefined);
  }

  addPerson(person: DependantPerson, remove?: boolean): void {
    if (!this.cache.blocks) return;
    const drawn = asDrawn(person);
    this.cache.medicalSchemeDependent.push(drawn);
    appendBlock(this.cache.blocks, drawn, remove);
  }

  /** Takes the block of a person of the option menu away. */
  removePerson(person: DependantPerson): void {
    const { blocks, medicalSchemeDependent } = this.cache;
    const isRemoved = (other?: DependantPerson) => isSameId(other?.person_id, person.person_id);
    this.cache.medicalSchemeDependent = medicalSchemeDependent.filter((other) => !isRemoved(other));
    for (const block of blocks ? findAll(blocks, BLOCK) : []) if (isRemoved(personOf(block))) block.remove();
  }

  /** The empty block asks for a code only if the others do. */
  handleDoAddMoreUi(): void {
    const { blocks } = this.cache;
    if (!blocks) return;
    const withScheme = !blocks.querySelector(`${SCHEME_PART}.display-none`);
    const block = appendBlock(blocks, undefined);
    toggle(find(block, SCHEME_PART), withScheme);
    find(block, withScheme ? 'select' : '[id="person_title"]').focus();
  }

  handleDoUpdateMainMeta(mainSwitch: HTMLInputElement): void {
    if (this.cache.blocks) keepExclusive(this.cache.blocks, mainSwitch);
  }

  /** A removal leaves the block for now: the owner calls `removePerson` once the server has accepted it. */
  handleDoInfoDepUi(control: HTMLElement): void {
    const block = control.closest(BLOCK);
    const person = block && personOf(block);
    if (!person) return;
    controller('MedicalSchemeDependent').setViewOptionMenu(person, (_error, _person, action) => {
      const { cb, medicalSchemeDependent: people } = this.cache;
      // It removes nobody.
      if (action === 'reactive') cb?.(null, person, action);
      else if (isStoredMain(person)) cb?.('%stringz_validation_cannotremovemainmember%', person, action);
      else if (people.length < 2) cb?.('%stringz_validation_accountrequireddependents%', person, action);
      else cb?.(null, person, action);
    });
  }

  /** While the people are not there to be edited, it fails and says so. */
  handleDoSaveDependentUiInput(
    container: Element,
    message: Element | null,
    skipMainCheck: boolean,
    cb: Callback<Rec<'MedicalSchemeDependent'>[]>,
  ): void {
    const { validation } = utils;
    if (!container.querySelector(BLOCK)) validation.setUiFailed(null, null, message, '%stringz_dependent_waitforload%');
    const dependants = controller('MedicalSchemeDependent').getDataFromUi(container, message);
    if (!dependants) return cb('err', null);

    const mainMembers = dependants.filter(isMain).length;
    const mainChecks = [
      { fails: () => mainMembers === 0, fields: [], key: '%stringz_validation_mainmemberequired%' },
      { fails: () => mainMembers > 1, fields: [], key: '%stringz_validation_multiplemainmembers%' },
    ];
    if (skipMainCheck || validation.passesChecks(null, message, mainChecks)) cb(null, dependants);
    else cb('err', null);
  }

  handleSetViewDuplicateMembershipCode(form: Element, message: Element | null): void {
    const key = '%stringz_validation_duplicatemembershipcode%';
    utils.validation.setUiFailed(form, ['medical_scheme_membership_code'], message, key);
  }
}
