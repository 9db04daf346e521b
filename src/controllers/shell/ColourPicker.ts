import { find, findAll } from '../../toolkit';
import { Controller, draw } from '../../utils';
import { views } from '../../views';

type ColourCallback = (colour: string) => void;

/** The colour map from which an appointment status gets its background. Colours are "#rrggbb". */
export class ColourPicker extends Controller {
  cache: { el?: HTMLElement; cb?: ColourCallback } = {};

  handleSetView({ el }: { el: HTMLElement }, cb: ColourCallback): void {
    this.cache = { el, cb };
    draw(el, views.ColourPicker.content);
  }

  clickColor(colour: string): void {
    const { el, cb } = this.cache;
    if (!el) return;
    const swatches = findAll(el, '.swatch');
    const chosen = swatches.find((swatch) => swatch.dataset.arg === colour);
    for (const swatch of swatches) swatch.setAttribute('aria-pressed', String(swatch === chosen));

    const preview = find(el, '#colorpicker_preview');
    preview.style.backgroundColor = colour;
    preview.textContent = chosen?.title ?? colour;
    cb?.(colour);
  }
}
