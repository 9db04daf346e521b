/*
 * Composes dialog markup from two choices: full-screen or overlay styling, and with or without a
 * closing cross. %lightbox_id% is both the dialog's id and the argument of the cross's click, so
 * the two must be filled with the same value for the cross to name its own dialog.
 */
import { closeCross } from '../core/parts';

const cross = closeCross('lightbox-remove', { click: 'Lightbox.removeViewFullscreen', args: ['%lightbox_id%'] });

/**
 * The open attribute shows the dialog without a call to showModal, so the browser itself adds no
 * backdrop and no Escape handling.
 */
const dialog = (className: string, boxClass: string, control: string) => `
  <dialog open aria-modal="true" id="%lightbox_id%" class="${className}">
    <div class="${boxClass}">${control}<div id="lightbox-content">%content%</div></div>
  </dialog>`;

const fullscreen = (control: string) => dialog('lightbox-fullscreen', 'lightbox-box', control);
const overlay = (control: string) =>
  dialog('lightbox-fullscreen-invis', 'lightbox-box lightbox-fullscreen-invis-inner borders-rounded', control);

export const Lightbox = {
  content: fullscreen(cross),
  contentNoCross: fullscreen(''),
  wrapperInvis: '<div id="%lightbox_id%" class="lightbox-backdrop-invis"></div>',
  contentInvis: overlay(cross),
  contentNoCrossInvis: overlay(''),
  contentInner: '<div class="notice"><h2>%lightbox_title%</h2><p>%lightbox_text%</p></div>',
};
