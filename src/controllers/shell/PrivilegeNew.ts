import type { Data } from '../../models';
import { find, setSwitch } from '../../toolkit';
import { Controller, controller, draw, newController, Store } from '../../utils';
import { views } from '../../views';

type Privilege = Data<'Privilege'>;

const idOf = ({ privilege_id }: Privilege) => String(privilege_id);

const rowAt = (el: HTMLElement, position: number) => find(el, `#privilegenew-form [id="${position}"]`);

/** The privilege editor: the whole catalogue, with one user's privileges switched on. */
export class PrivilegeNew extends Controller {
  cache: { el?: HTMLElement; held: Privilege[]; privilegeListResult?: Privilege[] } = { held: [] };

  handleSetViewInput({ el, privilege }: { el: HTMLElement; privilege?: Privilege[] | null }): void {
    this.cache = { el, held: privilege ?? [] };
    draw(el, views.PrivilegeNew.contentInput);
    newController('PrivilegeList').handleSetView(
      { el: find(el, '#privilegenew-form'), privilegeList: Store.PrivilegeList() },
      (_reason, answer) => {
        if (answer && 'privilege_list_result' in answer) this.setViewHeld(el, answer.privilege_list_result ?? []);
      },
    );
  }

  /**
   * Answers the privileges that are switched on. While the catalogue is missing, nobody can have switched any off:
   * the answer is then those that the editor was opened with, so that a save does not take them all away. Nor can those
   * be switched off that the catalogue does not list.
   */
  handleDoSavePrivilegeUiInput(
    _host: Element,
    _message: Element,
    cb: (error: null, granted: Privilege[]) => void,
  ): void {
    const { el, held, privilegeListResult: catalogue } = this.cache;
    if (!el || !catalogue) return cb(null, held);
    const isOn = (position: number) => controller('Privilege').getDataFromUi(rowAt(el, position)).privilege_active;
    const granted = catalogue.filter((_entry, position) => isOn(position));
    const listed = new Set(catalogue.map(idOf));
    cb(null, [
      ...granted.map((entry) => ({ ...entry, privilege_active: true })),
      ...held.filter((privilege) => !listed.has(idOf(privilege))),
    ]);
  }

  private setViewHeld(el: HTMLElement, catalogue: Privilege[]): void {
    this.cache.privilegeListResult = catalogue;
    const heldIds = new Set(this.cache.held.map(idOf));
    for (const [position, privilege] of catalogue.entries()) {
      setSwitch(find(rowAt(el, position), 'input'), heldIds.has(idOf(privilege)));
    }
  }
}
