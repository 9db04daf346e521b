/*
 * Provides an alert in two forms, with and without a cross to close it, sharing one box and one
 * body.
 */
import { closeCross } from '../core/parts';

/**
 * The `status` role lets screen readers announce the text without interrupting.
 */
const box = (inner: string) =>
  `<div id="%alert_id%" class="alert-fullscreen borders-rounded" role="status">${inner}</div>`;

const body = '<div id="alert-content">%content%</div>';

export const Alert = {
  content: box(
    `<span class="alert-mark" aria-hidden="true">!</span>${body}${closeCross('alert-remove', { click: 'Alert.removeViewAlert' })}`,
  ),
  contentNoCross: box(body),
};
