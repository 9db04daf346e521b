import { findAll, toggle } from '../../toolkit';
import type { Offers } from './offeredActions';

/** Shows of the action buttons in `el` those that are offered, and hides the others. */
export function setViewOffers(el: Element, offers: Offers): void {
  for (const button of findAll(el, 'button[id]')) toggle(button, !!offers[button.id.replace(/^\w+_/, '')]);
}
