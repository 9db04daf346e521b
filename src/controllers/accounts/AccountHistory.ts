/*
 * Lists an account's bills and drafts and narrows them to one person. `handleSetView` keeps its
 * arguments and loads the list without deleted bills; the switch loads it again from the same
 * arguments.
 */
import type { Data } from '../../models';
import { find } from '../../toolkit';
import { Controller, controller, draw, newController } from '../../utils';
import { views } from '../../views';
import type { ListRow } from '../bills/storedBill';
import { referenceOf } from './composite';

interface HistoryArguments {
  el: HTMLElement;
  accountHistory: Data<'AccountHistory'>;
}

/** The History tab: the account's bills and drafts, of everybody or of one person. */
export class AccountHistory extends Controller {
  /**
   * Kept for the switch, which passes only its control. Until `handleSetView` has set it, loading
   * does nothing.
   */
  private opened?: { el: HTMLElement; reference?: string; cb(error: null, row: ListRow): void };

  handleSetView({ el, accountHistory }: HistoryArguments, cb: (error: null, row: ListRow) => void): void {
    this.opened = { el, reference: referenceOf(accountHistory.account_history_account), cb };
    draw(el, views.AccountHistory.wrapper);
    this.loadAccountHistory(false);
  }

  handleDoUpdateAccountHistory(control: HTMLInputElement): void {
    this.loadAccountHistory(control.checked);
  }

  private loadAccountHistory(withDeleted: boolean): void {
    if (!this.opened) return;
    const { el, reference, cb } = this.opened;
    const billHistory = {
      bill_history_account_uuid: reference,
      bill_history_bill_cache: true,
      bill_history_delete: withDeleted,
    };
    // Each load makes a new list, and the select below is set up again with it, so that its
    // answers reach this list and not the previous one.
    const list = newController('BillHistory').handleSetViewInput(
      { el: find(el, '#accounthistory-content'), billHistory, skipOptions: true },
      (row) => cb(null, row),
    );
    const people = {
      el: find(el, '#accounthistory-patient'),
      showLabel: true,
      medicalSchemeDependentEdit: { medical_scheme_dependent_edit_account_uuid: reference },
    };
    // Rows are picked by first name, not by id. When no person is chosen, the filter gets an empty
    // text.
    controller('MedicalSchemeDependentEdit').handleSetViewSelect(people, (_, person) =>
      list.showOnlyRowsWith(person?.medical_scheme_dependent_person_first_name ?? ''),
    );
  }
}
