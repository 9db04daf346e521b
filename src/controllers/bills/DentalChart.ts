/*
 * Draws the two tooth charts and reports a click on a tooth to the callback of its chart. Both
 * share one click handler, which tells them apart by the tooth's number alone.
 */
import { Controller, draw } from '../../utils';
import { views } from '../../views';

type ToothCallback = (toothNumber: number, selected: boolean) => void;

const FIRST_PRIMARY_TOOTH = 51;

/** The two charts on which teeth are chosen. Each is drawn with no tooth selected. */
export class DentalChart extends Controller {
  cache: { cbPrimary?: ToothCallback; cbPermanent?: ToothCallback } = {};

  setViewPrimary({ el }: { el: Element }, cb: ToothCallback): void {
    this.cache.cbPrimary = cb;
    draw(el, views.DentalChart.contentPrimary);
  }

  setViewPermanent({ el }: { el: Element }, cb: ToothCallback): void {
    this.cache.cbPermanent = cb;
    draw(el, views.DentalChart.contentPermanent);
  }

  handleToothSelect(toothNumber: string, control: Element): void {
    const tooth = Number(toothNumber);
    // The new state that toggle returns also feeds aria-pressed and the callback, so the three
    // agree.
    const selected = control.classList.toggle('selected');
    control.setAttribute('aria-pressed', String(selected));
    // Tooth 55 goes to the primary callback, tooth 48 to the permanent one.
    (tooth >= FIRST_PRIMARY_TOOTH ? this.cache.cbPrimary : this.cache.cbPermanent)?.(tooth, selected);
  }
}
