/*
 * Opens a dialog with a blank location, checks that its text was entered, and stores it. The
 * callback goes to open, and whenStored is given the way to the stored record, pos_new_pos, in the
 * answer.
 */
import type { Callback, Data } from '../../models';
import { find } from '../../toolkit';
import { fill, getDataFromUi, Store, utils, wrapped } from '../../utils';
import { views } from '../../views';
import { AddDialog } from '../core/panes';

const FIELDS = ['pos_location'] as const;

export class PosNew extends AddDialog<Data<'Pos'>> {
  handleSetView(_args: object, cb: Callback<Data<'Pos'>>): void {
    const content = fill(views.PosNew.content, { 'posnew-form': views.Pos.form });
    this.open(wrapped(views.PosNew, content), Store.Pos(), cb);
  }

  handleDoSavePosUi(form: HTMLElement): void {
    const pos = getDataFromUi(form, Store.Pos());
    const passes = utils.validation.passesChecks(form, find(form, '#posnew-validation'), [
      utils.validation.requiredCheck(pos, FIELDS),
    ]);
    // Without the required text nothing is sent.
    if (!passes) return;
    this.setPosNew(
      Store.PosNew({ pos_new_pos: Store.sterilize('Pos', pos) }),
      this.whenStored((answer) => answer?.pos_new_pos),
    );
  }
}
