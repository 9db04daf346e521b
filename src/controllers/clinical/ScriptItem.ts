/*
 * Supplies `RemovalDialog` with the options markup for one prescription line, by binding the item
 * into a template.
 */
import { bound, Store } from '../../utils';
import { views } from '../../views';
import { RemovalDialog } from '../core/panes';
import type { Item } from './scriptItems';

/** The option menu of one line. */
export class ScriptItem extends RemovalDialog<Item> {
  protected getViewOptions(item: Item): string {
    return bound(views.ScriptItem.contentOptions, Store.ScriptItem(item));
  }
}
