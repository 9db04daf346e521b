/*
 * Turns an editor row into a record, where the switch's `checked` state is spread in last and so
 * overrides whatever the general reader found for `privilege_active`.
 */
import type { Rec } from '../../models';
import { find } from '../../toolkit';
import { Controller, getDataFromUi, Store } from '../../utils';

export class Privilege extends Controller {
  /** Reads one row of the privilege editor. */
  getDataFromUi(row: HTMLElement): Rec<'Privilege'> {
    const { checked } = find<HTMLInputElement>(row, '[role="switch"]');
    return Store.Privilege({ ...getDataFromUi(row, Store.Privilege()), privilege_active: checked });
  }
}
