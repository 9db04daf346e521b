import type { Callback, Data } from '../../models';
import { Controller, drawList, listIcon } from '../../utils';
import { views } from '../../views';
import { convertAccountDependentToPerson, fullNameOf, idOrDobOf } from './people';

type Dependant = Data<'AccountDependent'>;

interface ButtonArguments {
  el: HTMLElement;
  accountDependentListResults: readonly Dependant[];
  append?: boolean;
}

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
  private cache: { rows: Dependant[]; cb?: Callback<Dependant> } = { rows: [] };

  setViewButton({ el, accountDependentListResults: added, append }: ButtonArguments, cb: Callback<Dependant>): void {
    const earlier = append ? this.cache.rows : [];
    this.cache = { rows: [...earlier, ...added], cb };
    const rows = added.map((dependant, i) => displayOf(dependant, earlier.length + i));
    drawList(el, { rows, item: views.AccountDependentList.listItemButton, frame: views.List.listSearch, append });
  }

  handleDoSelectAccountDependentList(position: string): void {
    const chosen = this.cache.rows[Number(position)];
    if (chosen) this.cache.cb?.(null, chosen);
  }
}
