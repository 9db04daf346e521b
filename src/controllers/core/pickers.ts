import type { Callback } from '../../models';
import { find, toggle } from '../../toolkit';
import { bindDataToUi, Controller, copyOf, draw } from '../../utils';

/** The controller of a picker that shows the chosen row first, and hands it on when the user applies it. */
export abstract class PreviewPicker<Row extends object> extends Controller {
  private opened?: { picker: HTMLElement; cb: Callback<Row> };
  protected chosen?: Row;

  /** `wrapper` is made with `picker` of `views/core/panes.ts`; `content` is the preview of a row. */
  protected abstract readonly templates: { wrapper: string; content: string };

  /** Draws the picker, and gives the element for its select. */
  protected open(el: HTMLElement, cb: Callback<Row>): HTMLElement {
    draw(el, this.templates.wrapper);
    this.opened = { picker: find(el, '.picker'), cb };
    this.chosen = undefined;
    return find(el, '.picker-select');
  }

  /** Without a row, the preview and the apply button are hidden. */
  protected choose(row?: Row | null): void {
    if (!this.opened) return;
    this.chosen = row ?? undefined;
    const preview = find(this.opened.picker, '.picker-preview');
    if (row) draw(preview, bindDataToUi(this.templates.content, copyOf(row)));
    for (const el of [preview, find(this.opened.picker, '.button-primary')]) toggle(el, !!row);
  }

  protected apply(): void {
    if (this.chosen) this.opened?.cb(null, this.chosen);
  }
}
