import type { Callback, Data, Rec } from '../../models';
import { withPrefix } from '../../models/fields';
import type { DependantPerson, DependantRow } from '../../models/membership/records';
import { find, toggle } from '../../toolkit';
import { bound, Controller, controller, Store, utils } from '../../utils';
import { views } from '../../views';
import { isInactive } from '../accounts/composite';
import { convertMedicalDependentToPerson, detailsOf, fullNameOf } from '../accounts/people';
import { isCodeMissing, isCodeRepeated, isMain } from './cover';
import { readBlocks } from './dependantBlocks';

export type PersonAction = 'delete' | 'inactive' | 'reactive';

/** The conversions between a dependant and a person, the dialog of dependant codes, and a person's option menu. */
export class MedicalSchemeDependent extends Controller {
  private codeUpdate?: { people: DependantRow[]; cb: Callback<DependantRow[]> };
  private onAction?: (action: PersonAction) => void;

  readonly convertMedicalDependentToPerson = convertMedicalDependentToPerson;

  convertPersonToMedicalSchemeDependent(person: Data<'Person'>): Rec<'MedicalSchemeDependent'> {
    return Store.MedicalSchemeDependent(withPrefix('medical_scheme_dependent_', detailsOf(person)));
  }

  /** The dependants of the input blocks, each with its code, its main flag and the id of its block's person. */
  getDataFromUi(container: Element, message: Element | null): Rec<'MedicalSchemeDependent'>[] | undefined {
    return readBlocks(container, message);
  }

  /**
   * Changes the people it is given, and answers once each has a code and one of them is the main member. Closed, it answers
   * nothing, but the changes stay.
   */
  handleSetViewDependentCodeUpdate(
    { medicalSchemeDependent: people }: { medicalSchemeDependent: DependantRow[] },
    cb: Callback<DependantRow[]>,
  ): void {
    this.codeUpdate = { people, cb };
    const hint = { tmp_hint: utils.stringz.get('%stringz_dependent_codeshint%') };
    const dialog = controller('Lightbox').setViewFullscreen(
      bound(views.MedicalSchemeDependent.contentCodeUpdate, hint),
    );
    controller('MedicalSchemeDependentList').setViewListTableEdit(find(dialog, '#medicalschemedependent-list'), people);
  }

  handleDoUpdateCodeUi(form: HTMLElement): void {
    if (!this.codeUpdate) return;
    const { people, cb } = this.codeUpdate;
    const mainMembers = people.filter(isMain).length;
    const passes = utils.validation.passesChecks(null, find(form, '#medicalschemedependent-validation'), [
      { fails: () => isCodeMissing(people), fields: [], key: '%stringz_validation_dependentsmissingcodes%' },
      { fails: () => mainMembers === 0, fields: [], key: '%stringz_validation_mainmemberrequired%' },
      { fails: () => mainMembers > 1, fields: [], key: '%stringz_validation_multiplemainmembers%' },
      { fails: () => isCodeRepeated(people), fields: [], key: '%stringz_validation_multipledepcodes%' },
    ]);
    if (!passes) return;
    this.handleDoGoBackUi();
    cb(null, people);
  }

  setViewOptionMenu(
    person: DependantPerson,
    cb: (error: null, person: DependantPerson, action: PersonAction) => void,
  ): void {
    this.onAction = (action) => cb(null, person, action);
    const display = { ...Store.Person(person), tmp_name: fullNameOf(person) };
    const menu = controller('Lightbox').setViewFullscreen(bound(views.MedicalSchemeDependent.contentOptions, display));
    toggle(find(menu, '#medicalschemedependent-btn-reactive'), isInactive(person));
    toggle(find(menu, '#medicalschemedependent-btn-inactive'), !isInactive(person));
  }

  /** The menu closes first: the answer may open a dialog of its own. */
  handleDoActionItemUi(action: PersonAction): void {
    this.handleDoGoBackUi();
    this.onAction?.(action);
  }

  handleDoGoBackUi(): void {
    controller('Lightbox').removeViewFullscreen();
  }
}
