/*
 * Lets the user merge the dependants found by a check into the account's people and publish the
 * outcome. `handleSetView` must run first: it fills the cache without which the other steps do
 * nothing. Undo, update and import each work out a new `Merge` and pass it to `setViewMerge`,
 * which stores it and draws both tables from it. Publishing takes its rows from that same state.
 */
import type { Callback, Data, Rec } from '../../models';
import { find, focusPlace, hide } from '../../toolkit';
import { Controller, controller, draw, Store, utils, wrapped, written } from '../../utils';
import { views } from '../../views';
import { faultOf, type Merge, withImport, withUpdate } from './familyMerge';

interface CompareArguments {
  el: HTMLElement;
  familyCheckCompare: Data<'FamilyCheckCompare'>;
}

type Published = Callback<Rec<'FamilyCheckEdit'>>;

/**
 * Undo and update call this again on the rows given at the start. A missing list counts as empty.
 */
const workingRows = (rows: Data<'MedicalSchemeDependent'>[] = []) =>
  rows.map((row) => Store.sterilize('MedicalSchemeDependent', row));

/** The account's people above those whom the scheme named. Nothing is sent before Publish. */
export class FamilyCheckCompare extends Controller {
  /**
   * Keeps the rows as they were given, which is what undo goes back to.
   */
  private cache?: CompareArguments & { cb: Published };
  /** The tables write the user's choices into its rows. */
  private merge: Merge = { existing: [], found: [] };

  handleSetView(args: CompareArguments, cb: Published): void {
    this.cache = { ...args, cb };
    const tmp_hint = utils.stringz.get('%stringz_familycheck_comparehint%');
    draw(args.el, wrapped(views.FamilyCheckCompare), { tmp_hint });
    // The first filling takes the same path as undo. It needs the view drawn above, since the
    // tables go into its elements.
    this.handleDoRevertChangesUi();
    focusPlace(find(args.el, 'h2'));
  }

  /**
   * Drops the whole merge, imports as well as edits, and starts again from the given rows.
   */
  handleDoRevertChangesUi(): void {
    const given = this.cache?.familyCheckCompare;
    this.setViewMerge({
      existing: workingRows(given?.family_check_compare_existing_dependents),
      found: workingRows(given?.family_check_compare_new_dependents),
    });
  }

  /**
   * Needs the given people beside the current merge, so they are prepared anew from the cache.
   */
  handleDoUpdatePatientUi(): void {
    const people = this.cache?.familyCheckCompare.family_check_compare_existing_dependents ?? [];
    this.setViewMerge(withUpdate(this.merge, workingRows(people)));
  }

  handleDoImportPatientUi(): void {
    this.setViewMerge(withImport(this.merge));
  }

  handleDoPublishChangesUi(): void {
    if (!this.cache || !controller('UserPrivilege').allows('Patient', 'EDIT')) return;
    const { el, familyCheckCompare, cb } = this.cache;
    // A fault ends the attempt before anything is hidden or sent, so the user can correct the rows
    // and save again.
    const fault = faultOf(this.merge);
    if (fault) return utils.validation.setUiFailed(null, null, find(el, '#familycheckcompare-validation'), fault);

    // With the controls hidden, a second click cannot send the same merge while the first request
    // is running.
    hide(find(el, '#familycheckcompare-controls'));
    // Only `existing` is sent. A dependant who was found but not imported stays out of the record.
    const record = Store.FamilyCheckEdit({
      family_check_edit_account: familyCheckCompare.family_check_compare_account,
      family_check_edit_dependent: this.merge.existing,
      family_check_edit_family_check_id: familyCheckCompare.family_check_compare_family_check_id,
    });

    controller('FamilyCheckEdit').setFamilyCheckEdit(record, written({ el, onEnd: cb }));
  }

  /**
   * An undefined merge leaves the rows and both tables as they are.
   */
  private setViewMerge(merge: Merge | undefined): void {
    if (!this.cache || !merge) return;
    this.merge = merge;
    const tables = controller('MedicalSchemeDependentList');
    tables.setViewListTableSelect(find(this.cache.el, '#familycheckcompare-existingdeps'), merge.existing, true);
    tables.setViewListTableSelect(find(this.cache.el, '#familycheckcompare-newdeps'), merge.found);
  }
}
