import { findAll } from '../../toolkit';
import { Controller, draw } from '../../utils';
import { views } from '../../views';
import type { Period } from './periods';

/** The switch between day, week and month. */
export class CalendarType extends Controller {
  private onPeriod?: (period: Period) => void;

  /** Marks the period that is shown. Buttons that are there already stay, and keep the focus. */
  setViewControls(el: HTMLElement, shown: Period, onPeriod: (period: Period) => void): void {
    this.onPeriod = onPeriod;
    if (!el.firstElementChild) draw(el, views.CalendarType.content);
    for (const button of findAll(el, 'button'))
      button.setAttribute('aria-pressed', String(button.dataset.arg === shown));
  }

  handleDoCalendarTypeChangeUi(period: Period): void {
    this.onPeriod?.(period);
  }
}
