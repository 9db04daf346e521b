import { markCurrent } from '../../toolkit';
import { Controller, drawList } from '../../utils';
import { views } from '../../views';

export interface MenuTabItem {
  menu_tab_type: string;
  /** The label: a key or a text. */
  menu_tab_item: string;
}

const CHOSEN = ['color-orange', 'background-color-light-gray', 'border-bottom-orange'];

/** A plain tab strip, with which a capture form switches between its item types. */
export class MenuTab extends Controller {
  cache: { cb?: (type: string) => void } = {};

  /** Chooses the first tab at once. */
  setView({ el, items }: { el: HTMLElement; items: readonly MenuTabItem[] }, cb: (type: string) => void): void {
    this.cache.cb = cb;
    drawList(el, { rows: items, frame: views.List.listStrip, item: views.MenuTab.listItem });
    const first = el.querySelector('.menu-tab-item');
    if (first && items[0]) this.handleDoSelectMenuItem(items[0].menu_tab_type, first);
  }

  handleDoSelectMenuItem(type: string, chosen: Element): void {
    markCurrent([...(chosen.parentElement?.children ?? [])], (tab) => tab === chosen, ...CHOSEN);
    this.cache.cb?.(type);
  }
}
