/*
 * Shows a full-screen option menu for one line and passes the chosen action back to the code that
 * opened it. Opening keeps the line and its callback in `cache`; choosing an action closes the
 * menu, then answers from that cache.
 */
import { findAll, hide, show } from '../../toolkit';
import { bound, Controller, controller } from '../../utils';
import { views } from '../../views';
import { describeLine } from './lineDisplay';
import { convertCtxToBillItem, getBillItemType, type Line } from './lines';

type OptionCallback = (error: null, line: Line, action: string) => void;

const DIALOG_ID = 'billitem-lightbox';

/** The option menu of one line. */
export class BillItem extends Controller {
  cache?: { billItem: Line; cb: OptionCallback };

  readonly convertCtxToBillItem = convertCtxToBillItem;
  readonly getBillItemType = getBillItemType;

  /** `shown` and `hidden` select buttons of the template. */
  setViewOptionMenu(
    billItem: Line,
    cb: OptionCallback,
    template = views.BillItem.contentOptions,
    shown?: string,
    hidden?: string,
  ): void {
    this.cache = { billItem, cb };
    const dialog = controller('Lightbox').setViewFullscreen(bound(template, describeLine(billItem)), DIALOG_ID);
    if (shown) show(...findAll(dialog, shown));
    if (hidden) hide(...findAll(dialog, hidden));
  }

  /**
   * The menu closes before the callback runs, so a view that the callback opens under the same id
   * stays open. Closing leaves `cache` filled, so the line can still be reported.
   */
  handleDoActionUi(action: string): void {
    this.handleDoGoBackUi();
    this.cache?.cb(null, this.cache.billItem, action);
  }

  handleDoRemoveItemUi(): void {
    this.handleDoActionUi('delete');
  }

  /**
   * Going back by itself reports nothing to the callback.
   */
  handleDoGoBackUi(): void {
    controller('Lightbox').removeViewFullscreen(DIALOG_ID);
  }
}
