import { closeDialogs, findAll, openDialog, parse, showTopMeanwhile } from '../../toolkit';
import { Controller, fill, utils } from '../../utils';
import { views } from '../../views';

const DEFAULT_ID = 'lightbox';
export const LOADING_ID = 'loading';

function build(template: string, id: string, content = ''): HTMLElement {
  const markup = utils.stringz.bindStringsToUi(fill(template, { lightbox_id: id, content }));
  return parse(markup).firstElementChild as HTMLElement;
}

/** Dialogs. Both kinds come back as their element, for the caller to look its inputs up in. */
export class Lightbox extends Controller {
  setViewFullscreen(markup: string, id?: string | null, noCross = false): HTMLElement {
    const dialog = build(noCross ? views.Lightbox.contentNoCross : views.Lightbox.content, id || DEFAULT_ID, markup);
    // Not for the loading overlay: with every request, the page would jump there and back.
    if (id !== LOADING_ID) showTopMeanwhile();
    openDialog(dialog);
    return dialog;
  }

  /** A box over the page, which stays visible around it. */
  setViewOverlay(markup: string, id?: string | null, noCross = false): HTMLElement {
    const { contentInvis, contentNoCrossInvis, wrapperInvis } = views.Lightbox;
    const box = build(noCross ? contentNoCrossInvis : contentInvis, id || DEFAULT_ID, markup);
    showTopMeanwhile();
    document.body.append(build(wrapperInvis, id || DEFAULT_ID));
    openDialog(box);
    return box;
  }

  /**
   * Closes every overlay box, and the full-screen dialog with the id; without an id (as from a Go Back button, which
   * passes only itself), all of them. Ids may repeat: a cross closes its own dialog, code the newest of that id.
   */
  removeViewFullscreen(id?: string | Element | null, cross?: Element): void {
    let dialogs = findAll(document, '.lightbox-fullscreen');
    if (typeof id === 'string') {
      dialogs = dialogs.filter((dialog) => (cross ? dialog.contains(cross) : dialog.id === id)).slice(-1);
    }
    closeDialogs([...dialogs, ...findAll(document, '.lightbox-backdrop-invis, .lightbox-fullscreen-invis')]);
  }
}
