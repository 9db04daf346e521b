/*
 * Draws a zoom control and switches the content area between its normal size and the whole window.
 * Zooming is done with CSS classes alone, after which the direction is passed on to a callback if
 * the cache holds one.
 */
import { toggle } from '../../toolkit';
import { Controller, draw, fill } from '../../utils';
import { views } from '../../views';

/** Enlarges the content area to the whole window, and brings it back. */
export class QovZoom extends Controller {
  cache: { zoomCallback?: (direction: string) => void } = {};

  handleSetViewMenu({ el }: { el: HTMLElement }, cb?: () => void): void {
    const icons = { 'qovzoom-in': views.Image.iconZoomInPng, 'qovzoom-out': views.Image.iconZoomOutPng };
    draw(el, fill(views.QovZoom.wrapper, { 'qovzoom-content': fill(views.QovZoom.content, icons) }));
    cb?.();
  }

  handleDoQovZoomUi(direction: string): void {
    const zoomed = direction === 'in';
    const classes = document.getElementById('layout-qov-content')?.classList;
    // Adds the small margin only where the large one is present, and leaves the large class in
    // place. Zooming out makes the condition false, so the small margin then goes in either case.
    classes?.toggle('margin-top-5-px', zoomed && classes.contains('margin-top-25-px'));
    classes?.toggle('layout-qov-content-fullscreen', zoomed);
    this.cache.zoomCallback?.(direction);
  }

  handleDoToggleQovZoomUi(state: string): void {
    toggle(document.getElementById('qovzoom-wrapper'), state !== 'hide');
  }
}
