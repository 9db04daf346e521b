/**
 * What screens do around a request, as wrappers of its callback. They nest, outermost first:
 *
 *   this.getMemo(query, whileLoading(el, orReport((answer) => ...)));
 */
import type { Callback } from '../models';
import { setViewError } from './Error';
import { controller } from './registry';

const newest = new WeakMap<Element, object>();

/**
 * For a read whose answer is drawn into `el`: the answer is dropped when `el` has left the page, or when a later
 * request has been made for it. Not for writes, whose failure must be told wherever the user has gone.
 */
export function latest<T>(el: Element, cb: Callback<T>): Callback<T> {
  const request = {};
  newest.set(el, request);
  return (error, result) => {
    if (el.isConnected && newest.get(el) === request) cb(error, result);
  };
}

/** `latest`, with the loading line in `el` until the answer is there. */
export function whileLoading<T>(el: Element, cb: Callback<T>): Callback<T> {
  const loading = controller('Loading');
  loading.removeViewSynopsis(el);
  loading.setViewSynopsis(el);
  return latest(el, (error, result) => {
    loading.removeViewSynopsis(el);
    cb(error, result);
  });
}

/** For a read whose answer opens a dialog or an alert: the answer is dropped when the screen has changed since. */
export function onThisScreen<T>(cb: Callback<T>): Callback<T> {
  const layout = document.querySelector('#app > *');
  return (error, result) => {
    if (layout?.isConnected) cb(error, result);
  };
}

/** Covers the page with the loading overlay until the answer is there, whatever it is. */
export function underOverlay<T>(cb: Callback<T>): Callback<T> {
  controller('Loading').setViewFullscreen();
  return (error, result) => {
    controller('Loading').removeViewFullscreen();
    cb(error, result);
  };
}

/** A failure goes to the error console and then to `onFailure`; anything else to `onAnswer`. */
export function orReport<T>(onAnswer: (result: T | null) => void, onFailure?: (error: string) => void): Callback<T> {
  return (error, result) => {
    if (!error) return onAnswer(result);
    setViewError(error);
    onFailure?.(error);
  };
}
