import { holdTyping } from '../../toolkit';
import { bound, Controller, controller, draw, drawMore, fill, utils } from '../../utils';
import { failureKey } from '../../utils/http';
import { views } from '../../views';
import { LOADING_ID } from './Lightbox';

const LINE = '[id="loading"]';

/** A query would go through every row of a long list, once for each page that is added to it. */
function removeChildren(el: Element, selector: string): void {
  for (const child of [...el.children]) if (child.matches(selector)) child.remove();
}

/** The loading overlay, the in-place loading line and the animated loading block. */
export class Loading extends Controller {
  setViewFullscreen(label?: string | null, description?: string | null): void {
    controller('Lightbox').removeViewFullscreen(LOADING_ID);
    const markup = bound(fill(views.Loading.wrapper, { content: views.Loading.content }), {
      tmp_loading_label: label || '%stringz_loading_loading% %stringz_loading_content%',
      tmp_loading_description: description,
    });
    holdTyping(controller('Lightbox').setViewFullscreen(markup, LOADING_ID));
  }

  /** `Lightbox` closes the calendar's boxes too. If the user has closed the overlay already, they were opened since. */
  removeViewFullscreen(): void {
    if (document.querySelector(`.lightbox-fullscreen#${LOADING_ID}`))
      controller('Lightbox').removeViewFullscreen(LOADING_ID);
  }

  setViewSynopsis(el?: Element | null, inParent = false, replace = false): void {
    const host = inParent ? el?.parentElement : el;
    if (!host || (inParent && host.querySelector(LINE))) return;
    (replace ? draw : drawMore)(host, views.Loading.contentSynopsis);
  }

  removeViewSynopsis(el?: Element | null, inParent = false): void {
    const host = inParent ? el?.parentElement : el;
    if (host) removeChildren(host, LINE);
  }

  /** Adds the note that what belongs in the element could not be read. */
  setViewFailure(el: Element): void {
    drawMore(el, views.Loading.contentFailure, {
      tmp_message: utils.stringz.get(failureKey('%stringz_loading_failed%')),
    });
  }

  removeViewFailure(el: Element): void {
    removeChildren(el, '.loading-failure');
  }

  getViewLoadingGif(): string {
    const markup = fill(views.Loading.contentGif, { 'loading-percent-complete': views.Image.loading });
    return utils.stringz.bindStringsToUi(markup);
  }

  setViewGif(el: Element): void {
    draw(el, this.getViewLoadingGif());
  }

  removeViewGif(el: Element): void {
    el.querySelector('[id="loading-gif"]')?.remove();
  }
}
