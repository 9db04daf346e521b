import { findAll } from '../../toolkit';
import { Controller, drawMore, fill } from '../../utils';
import { views } from '../../views';

const SHOWN_FOR_MS = 4000;

const randomId = () => `alert${String(Math.floor(Math.random() * 100)).padStart(2, '0')}`;

/** The small notice in the corner of the window, one at a time. */
export class Alert extends Controller {
  cache: { id?: string } = {};
  private timer?: ReturnType<typeof setTimeout>;

  setViewAlert(markup: string, id?: string | null, noCross = false): void {
    this.removeViewAlert(this.cache.id);
    this.cache.id = id || randomId();
    clearTimeout(this.timer);
    this.timer = setTimeout(() => this.removeViewAlert(this.cache.id), SHOWN_FOR_MS);
    const template = noCross ? views.Alert.contentNoCross : views.Alert.content;
    drawMore(document.body, fill(template, { alert_id: this.cache.id, content: markup }));
  }

  /** Without an id (the cross passes only itself), every alert goes. */
  removeViewAlert(id?: string | Element | null): void {
    for (const box of findAll(document, '.alert-fullscreen')) {
      if (typeof id !== 'string' || box.id === id) box.remove();
    }
  }
}
