/*
 * Draws an account's people as buttons and answers with the one chosen. `setViewButton` hands the
 * rows to `drawTable`, which takes each row's texts and icon from `displayOf`, and the caller gets
 * back the row itself, not the drawn person.
 */
import type { Callback, Data } from '../../models';
import { Controller, listIcon } from '../../utils';
import { views } from '../../views';
import { answerRow, drawTable } from '../core/choices';
import { convertAccountDependentToPerson, fullNameOf, idOrDobOf } from './people';

type Dependant = Data<'AccountDependent'>;

interface ButtonArguments {
  el: HTMLElement;
  accountDependentListResults: readonly Dependant[];
  /**
   * Adds the rows to those already drawn, as for a further page, instead of replacing them.
   */
  append?: boolean;
}

/**
 * The row is converted first, because the name and the ID or birth date are worked out from a
 * person.
 */
function displayOf(dependant: Dependant, position: number): object {
  const person = convertAccountDependentToPerson(dependant);
  return {
    tmp_account_dependent_array_index: position,
    tmp_account_dependent_full_name: fullNameOf(person),
    tmp_account_dependent_id_or_dob: idOrDobOf(person),
    tmp_svg_location: listIcon(views.Image.personIcon),
  };
}

/** An account's people as rows to choose from. */
export class AccountDependentList extends Controller {
  readonly stringSelectAccountDependent = '%stringz_accountdependentlist_selectanaccountdependent%';
  readonly handleDoSelectAccountDependentList = answerRow;

  setViewButton({ el, accountDependentListResults: rows, append }: ButtonArguments, cb: Callback<Dependant>): void {
    const { listItemButton: item } = views.AccountDependentList;
    drawTable(el, { rows, displayOf, item, frame: views.List.listSearch, append }, (dependant) => cb(null, dependant));
  }
}
