import type { Callback } from '../../models';
import { find, toggle } from '../../toolkit';
import { Controller, draw } from '../../utils';

/** The controller of a picker that shows the chosen row first, and hands it on when the user applies it. */
export abstract class PreviewPicker<Row> extends Controller {
  private opened?: { picker: HTMLElement; cb: Callback<Row> };
  protected chosen?: Row;

  protected abstract getViewPreview(row: Row): string;

  /** Draws the picker, whose markup is made with `picker` of `views/core/panes.ts`. Gives the element for its select. */
  protected open(el: HTMLElement, markup: string, cb: Callback<Row>): HTMLElement {
    draw(el, markup);
    this.opened = { picker: find(el, '.picker'), cb };
    this.chosen = undefined;
    return find(el, '.picker-select');
  }

  /** Without a row, the preview and the apply button are hidden. */
  protected choose(row?: Row | null): void {
    if (!this.opened) return;
    this.chosen = row ?? undefined;
    const preview = find(this.opened.picker, '.picker-preview');
    if (row) draw(preview, this.getViewPreview(row));
    for (const el of [preview, find(this.opened.picker, '.button-primary')]) toggle(el, !!row);
  }

  protected apply(): void {
    if (this.chosen) this.opened?.cb(null, this.chosen);
  }
}
