/*
 * Draws an account's family check tab and leads from a check to the comparison of what it found.
 * The people are read first; the overview then shows the main member and the history, and offers a
 * new check if there is a main member. A fresh result and a row chosen from the history both end
 * in `handleSetViewDeps`, which reads the people again and opens the compare step. The class keeps
 * no state: an `Opening` is handed from step to step instead.
 */
import type { Callback, Data, Id, Rec } from '../../models';
import type { Composite } from '../../models/accounts/account';
import { REJECTED } from '../../models/membership/familyCheck';
import type { DependantRow } from '../../models/membership/records';
import { find, show, showOnly } from '../../toolkit';
import {
  awaited,
  bound,
  Controller,
  controller,
  draw,
  freshHost,
  newController,
  orReport,
  Store,
  utils,
  whileLoading,
  wrapped,
} from '../../utils';
import { views } from '../../views';
import { referenceOf } from '../accounts/composite';
import { convertMedicalSchemeDependentToPerson } from '../accounts/people';
import { openFresh } from '../core/freshEdit';
import { isMain } from './cover';

/**
 * Only `family_check_account` is read from `familyCheck`.
 */
interface FamilyCheckArguments {
  el: HTMLElement;
  familyCheck: Data<'FamilyCheck'>;
}

/**
 * What the steps after the first read share.
 */
interface Opening {
  /** Leaves the page with the tab, and so with the account. */
  el: HTMLElement;
  account: Composite;
  /**
   * As read when the tab was opened. The compare step works with a later reading.
   */
  people: DependantRow[];
  cb: Callback<Rec<'FamilyCheckEdit'>>;
}

/**
 * The name is taken from the row converted to a person, the scheme's details from the row itself.
 * Without a member the notice takes their place.
 */
function getViewMainMember(member: DependantRow | undefined): string {
  const { contentMainMember, contentNoMainMember } = views.FamilyCheck;
  if (!member) {
    return bound(contentNoMainMember, { tmp_notice: utils.stringz.get('%stringz_familycheck_nomainmember%') });
  }
  const person = convertMedicalSchemeDependentToPerson(member);
  return bound(contentMainMember, {
    tmp_main_dependent_name: [person.person_title, person.person_first_name, person.person_last_name].join(' '),
    tmp_main_dependent_admin: member.medical_scheme_dependent_medical_scheme?.medical_scheme_admin,
    tmp_main_dependent_membership: member.medical_scheme_dependent_membership_code,
    tmp_main_dependent_dep: member.medical_scheme_dependent_code,
  });
}

/** As the server takes it with a family check. */
const withPeople = (account: Composite, tmp_account_medical_dependent: DependantRow[]): Composite =>
  Object.assign({ ...account }, { tmp_account_medical_dependent });

/**
 * Tells a finished answer from one that is still pending. A rejection is complete by itself; any
 * other result needs text and at least one dependant. 'Accepted' with an empty list is therefore
 * pending, and so is ' ' with one dependant, because it trims to an empty string.
 */
function hasArrived({ Claim_result, family_check_deps }: Data<'FamilyCheck'>): boolean {
  return Claim_result === REJECTED || !!(Claim_result?.trim() && family_check_deps?.length);
}

/** The Family Check tab: the main member, the earlier checks, a new check, and the step that compares its result. */
export class FamilyCheck extends Controller {
  /** `cb` hears of a publication, whether it was stored or not. */
  handleSetView({ el, familyCheck }: FamilyCheckArguments, cb: Opening['cb']): void {
    const { family_check_account: account = {} } = familyCheck;
    const host = freshHost(el);
    // A null answer is treated as nobody, which leads to the notice and to no new check.
    const setView = (people: DependantRow[] | null) =>
      this.setViewOverview({ el: host, account, people: people ?? [], cb });
    // Without the people, everybody whom the scheme names would pass as new.
    const accountUuid = referenceOf(account);
    controller('MedicalSchemeDependentList').getPeople(accountUuid, whileLoading(host, orReport(setView)));
  }

  /**
   * Draws the whole tab, and does so again after a failed fetch, when the history has to be read
   * anew. The frame comes first, because the later steps look for their places inside it.
   */
  private setViewOverview(opening: Opening): void {
    const { el, account, people } = opening;
    // If several rows pass as main member, the last one is taken.
    const mainMember = people.findLast(isMain);
    draw(el, wrapped(views.FamilyCheck));
    draw(find(el, '#familycheck-mainmember'), getViewMainMember(mainMember));

    const familyCheckList = Store.FamilyCheckList({
      family_check_list_account_uuid: referenceOf(account),
    });
    const onEmpty = () => show(find(el, '#familycheck-listwrapper .empty'));
    // The row chosen already holds its dependants in `response_items`, so its result is not
    // requested again.
    controller('FamilyCheckList').handleSetView(
      { el: find(el, '#familycheck-list'), familyCheckList, onEmpty },
      (_, row) => this.handleSetViewDeps(opening, row?.family_check_id, row?.response_items),
    );
    // The check names a main member in its record, so none is offered without one.
    if (mainMember) this.handleSetViewNew(opening, mainMember);
  }

  private handleSetViewNew(opening: Opening, mainMember: DependantRow): void {
    const familyCheckNew = Store.FamilyCheckNew({
      family_check_new_account: withPeople(opening.account, opening.people),
      family_check_new_main_member: mainMember,
    });
    const el = find(opening.el, '#familycheck-new');
    // The error is left aside here; only a submission that was answered leads on to the result.
    newController('FamilyCheckNew').handleSetView({ el, familyCheckNew }, (_error, submitted) => {
      if (submitted) this.fetchResult(opening, submitted);
    });
  }

  /** There is one attempt. A result that comes later shows in the history. */
  private fetchResult(opening: Opening, submitted: Data<'FamilyCheckNew'>): void {
    const onResult = (result: Data<'FamilyCheck'> | null) => {
      const dialogs = controller('FamilyCheckNew');
      if (!result || !hasArrived(result)) return dialogs.handleSetViewResultPending();
      const { Claim_result, Warning, family_check_deps: found } = result;
      // The id comes from the submission and not from the result. If the post was answered with 9,
      // publishing later sends 9 as the id of the check.
      dialogs.handleSetViewResult({ Claim_result, Warning, family_check_new_res: found }, () =>
        this.handleSetViewDeps(opening, submitted.family_check_new_id, found),
      );
    };
    const query = Store.FamilyCheck({ family_check_uuid: submitted.family_check_new_res_uuid });
    // The check was made all the same, so the history has a new row.
    const onFailure = () => this.setViewOverview(opening);
    // An answer, even one still pending, goes to `onResult`; a request that fails or times out
    // draws the overview again.
    this.getFamilyCheck(query, awaited(onResult, onFailure));
  }

  /**
   * Both ways into the comparison meet here. With nothing found the page stays as it is. `checkId`
   * is only passed along, so that the publication can name its check.
   */
  private handleSetViewDeps(opening: Opening, checkId?: Id, found?: Data<'MedicalSchemeDependent'>[]): void {
    if (!found?.length) return;
    const el = find(opening.el, '#familycheck-deps');
    // The same fresh rows serve as the account's people and as the upper table, so the two cannot
    // disagree when they are sent.
    const compare = (people: DependantRow[]) => {
      showOnly(el);
      const familyCheckCompare = Store.FamilyCheckCompare({
        family_check_compare_account: withPeople(opening.account, people),
        family_check_compare_existing_dependents: people,
        family_check_compare_new_dependents: found,
        family_check_compare_family_check_id: checkId,
      });
      newController('FamilyCheckCompare').handleSetView({ el, familyCheckCompare }, opening.cb);
    };
    // The people are read again instead of taken from `opening.people`, so a code changed from
    // '00' to '07' in the meantime is compared as '07'.
    controller('MedicalSchemeDependentList').getPeople(referenceOf(opening.account), openFresh(compare));
  }
}
