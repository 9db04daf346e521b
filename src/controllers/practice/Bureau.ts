import { config } from '../../config';
import { Controller, draw, fill, utils } from '../../utils';
import { views } from '../../views';

/** Tells the clients of the bureau about its camera app. */
export class Bureau extends Controller {
  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    draw(el, fill(views.Bureau.content, { 'bureau-info': views.Image.bureauInfoPng }));
    cb?.();
  }

  /** The store's page gets no hold on this one. The browser itself brings the new window to the front. */
  handleDoOpenBureauCameraAppUi(): void {
    utils.url.openApart(config.BUREAU_APP_LOCATION);
  }
}
