/**
 * What screens do around a request, as wrappers of its callback. They nest, outermost first:
 *
 *   this.getMemo(query, whileLoading(el, orReport((answer) => ...)));
 */

import { config } from '../config';
import type { Callback } from '../models';
import { setViewError } from './Error';
import { noteOpenForms } from './forms/keptForms';
import { controller } from './registry';
import { wording } from './Stringz';

const newest = new WeakMap<Element, object>();

const isAwaited = (el: Element, request?: object) => el.isConnected && newest.get(el) === request;

/**
 * For a read whose answer is drawn into `el`: the answer is dropped when `el` has left the page, or when a later
 * request has been made for it. Not for writes, whose failure must be told wherever the user has gone.
 */
export function latest<T>(el: Element, cb: Callback<T>): Callback<T> {
  const request = {};
  newest.set(el, request);
  return (error, result) => {
    if (isAwaited(el, request)) cb(error, result);
  };
}

/**
 * `latest`, with the loading line in `el` until the answer is there. A failure leaves a note in its place: the error
 * console passes over a time-out, and what could not be read must not look empty or complete.
 */
export function whileLoading<T>(el: Element, cb: Callback<T>): Callback<T> {
  const loading = controller('Loading');
  loading.removeViewSynopsis(el);
  loading.removeViewFailure(el);
  loading.setViewSynopsis(el);
  return latest(el, (error, result) => {
    loading.removeViewSynopsis(el);
    if (error) loading.setViewFailure(el);
    cb(error, result);
  });
}

/** For a read whose answer opens a dialog or an alert: the answer is dropped when the screen has changed since. */
export function onThisScreen<T>(cb: Callback<T>): Callback<T> {
  const isShown = staysOnScreen();
  return (error, result) => {
    if (isShown()) cb(error, result);
  };
}

/** For a write, of whose end only a part depends on it: tells later whether the screen of now is still shown. */
export function staysOnScreen(): () => boolean {
  const layout = document.querySelector('#app > *');
  return () => !!layout?.isConnected;
}

let overlayOwner: object | undefined;

/** Covers the page with the loading overlay until the answer is there, whatever it is. A later request takes it over. */
export function underOverlay<T>(cb: Callback<T>): Callback<T> {
  const request = {};
  overlayOwner = request;
  const keepClosedForms = noteOpenForms();
  controller('Loading').setViewFullscreen();
  return (error, result) => {
    if (overlayOwner === request) controller('Loading').removeViewFullscreen();
    cb(error, result);
    if (error) keepClosedForms();
  };
}

/** Puts a text of the string table on the error console as it is stored, for an answer that is of no use. */
export function reportProblem(key: string): void {
  setViewError(wording(key));
}

/** For a record that is answered with a list, of which a server may send a single element in its place. */
export function asList<T extends object>(cb: Callback<T[]>): Callback<T> {
  return (error, answer) => cb(error, Array.isArray(answer) ? answer : answer && [answer]);
}

/** A failure goes to the error console and then to `onFailure`; anything else to `onAnswer`. */
export function orReport<T>(onAnswer: (result: T | null) => void, onFailure?: (error: string) => void): Callback<T> {
  return (error, result) => {
    if (!error) return onAnswer(result);
    setViewError(error);
    onFailure?.(error);
  };
}

/** A failure goes to the error console. `cb` then hears of it too, as it does of an answer. */
export function reported<T>(cb: Callback<T>): Callback<T> {
  return (error, result) => {
    if (error) setViewError(error);
    cb(error, result);
  };
}

export interface Paging<Answer, Row> {
  /** Sends the request for the page that skips `offset` rows. */
  request(offset: number, cb: Callback<Answer>): void;
  rowsOf(answer: Answer): Row[] | undefined;
  /** For each page that has rows. The first has the offset 0. */
  onPage(rows: Row[], offset: number, answer: Answer): void;
  /** After the last page, with the number of rows in all. */
  onDone?(total: number): void;
  /** In place of `onDone`, once the failure is on the error console. */
  onFailure?(error: string): void;
}

/**
 * Reads a whole list for `el`, one page after the other for as long as they come back full, each `whileLoading`.
 * It stops without a word when `el` leaves the page or a later request is made for it.
 */
export function everyPage<Answer, Row>(el: Element, paging: Paging<Answer, Row>, offset = 0): void {
  function take(answer: Answer | null): void {
    const request = newest.get(el);
    const rows = (answer && paging.rowsOf(answer)) || [];
    const count = rows.length;
    if (answer && count) paging.onPage(rows, offset, answer);
    // `onPage` may itself have left the screen, or started the list again.
    if (!isAwaited(el, request)) return;
    if (count >= config.MAX_DATA) everyPage(el, paging, offset + config.MAX_DATA);
    else paging.onDone?.(offset + count);
  }
  paging.request(offset, whileLoading(el, orReport(take, paging.onFailure)));
}
