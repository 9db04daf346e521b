/**
 * What screens do around a request, as wrappers of its callback. They nest, outermost first:
 *
 *   this.getMemo(query, whileLoading(el, orReport((answer) => ...)));
 */

import { config } from '../config';
import type { Callback } from '../models';
import { setViewEarlierError, setViewError } from './Error';
import { noteOpenForms } from './forms/keptForms';
import { TIMED_OUT } from './http';
import { controller } from './registry';
import { get as storedText, wording } from './Stringz';
import { staysAsTyped, staysWaiting } from './userActs';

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

/**
 * The last click wins: the answer is dropped without a word, and so is a failure, once the user has clicked on or typed
 * anything, or the screen has changed. Closing the loading overlay is no going on. There is no place for a note that the
 * read failed, so a time-out comes as words, which the error console does not pass over.
 */
export function unlessGoneOn<T>(cb: Callback<T>): Callback<T> {
  const isHere = staysHere();
  return (error, result) => {
    if (isHere()) cb(error && inWords(error), result);
  };
}

/** Tells later whether the user has neither gone on nor left the screen of now. */
export function staysHere(): () => boolean {
  const [isShown, isWaiting] = [staysOnScreen(), staysWaiting()];
  return () => isShown() && isWaiting();
}

/** For every read whose answer opens, replaces or closes something. It is `unlessGoneOn`, under the loading overlay. */
export function awaited<T>(onAnswer: (result: T | null) => void, onFailure?: (error: string) => void): Callback<T> {
  return underOverlay(unlessGoneOn(orReport(onAnswer, onFailure)));
}

/** A time-out in words, which the error console does not pass over. */
export const inWords = (error: string) => (error === TIMED_OUT ? wording('%stringz_loading_failed%') : error);

/** Tells later whether the screen of now is still shown, or `part` of it. */
function staysOnScreen(part = document.querySelector('#app > *')): () => boolean {
  return () => part?.isConnected ?? true;
}

/** Shows a failure. It closes the dialogs, unless the user has gone on: what was opened since belongs to other work. */
export function failureTeller(): (error: string) => void {
  const [isWaiting, isTheirs] = [staysWaiting(), staysTheirs()];
  return (error) => {
    if (isTheirs()) (isWaiting() ? setViewError : setViewEarlierError)(error);
  };
}

/** Shows a failure of work that the user has left, and whose it was. */
export function earlierFailureTeller(patient?: string): (error: string) => void {
  const isTheirs = staysTheirs();
  return (error) => {
    if (isTheirs()) setViewEarlierError(error, patient);
  };
}

/** Tells later whether the user of now is still logged in. */
export function staysLoggedIn(): () => boolean {
  const userId = () => controller('Session').getUser()?.user_id;
  const user = userId();
  return () => userId() === user;
}

/**
 * Tells later whether the page is still for the user of now. It is while their screens stand, though the session may have
 * ended, and again once they have logged in anew.
 */
function staysTheirs(): () => boolean {
  const [session, isSameUser] = [controller('Session'), staysLoggedIn()];
  return () => controller('Session') === session || isSameUser();
}

let overlayOwner: object | undefined;

/** For a read. Covers the page with the loading overlay until the answer is there. A later request takes it over. */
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

export interface WriteEnds<T> {
  /** The part of the screen that the write belongs to, where that is less than the whole: a tab, or one person's form. */
  el?: Element;
  /**
   * In place of `el`, where `onAnswer` clears or redraws the form that was sent. Once something else stands in it, the
   * user has gone on there: `onAnswer` is left out, and the success told as it is elsewhere.
   */
  form?: Element;
  /**
   * Cannot be typed into until the write ends. For a form that may be sent only once: the overlay can be closed, and what
   * was typed after that would be stored nowhere.
   */
  locks?: Element | null;
  /** Whom the write is about, where the page's header does not say. */
  patient?: string;
  /** Without the overlay, so that the user may well go on before the answer. */
  isQuiet?: true;
  /** For a dialog over another: a failure leaves them open, as they hold other work. */
  keepsDialogs?: boolean;
  onAnswer?(answer: T | null): void;
  /** Either end, once a failure has been told. */
  onEnd?: Callback<T>;
  /** Tells of a failure where it belongs, as at an input. When it answers false, the error console does. */
  tells?(error: string): boolean;
  /** Why an answer means that nothing was done, as a text or its key. `onAnswer` gets such an answer too. */
  refusalIn?(answer: T | null): string | undefined;
  /** However it ends, and wherever the user is by then. It keeps what is held in step, and draws nothing. */
  always?: Callback<T>;
}

/**
 * For every write. What follows it belongs to the screen that has sent it. A user who closes the loading overlay and
 * goes on may be at the next patient by then: a success changes nothing there, and a failure names whom it is about.
 * Nor does it change what has been typed into its own form since.
 */
export function written<T>(ends: WriteEnds<T>): Callback<T> {
  const isShown = staysOnScreen(ends.el ?? ends.form);
  const isAsSent = ends.form ? staysAsTyped(ends.form) : () => true;
  const isSameUser = staysLoggedIn();
  const tell = ends.keepsDialogs ? earlierFailureTeller() : failureTeller();
  const tellEarlier = earlierFailureTeller(ends.patient ?? controller('App').getViewPatient());

  function endHere(error: string | null, answer: T | null): void {
    if (!error) ends.onAnswer?.(answer);
    else if (!ends.tells?.(error)) tell(error);
    ends.onEnd?.(error, answer);
  }
  function endElsewhere(error: string | null, answer: T | null): void {
    const refusal = ends.refusalIn?.(answer);
    const problem = error ?? (refusal && (storedText(refusal) ?? refusal));
    // After a log-out, neither the failure nor the success is for whoever comes next.
    if (problem) tellEarlier(problem);
    else if (!ends.isQuiet && isSameUser()) controller('PopUp').handleSetViewStoredEarlier();
  }

  const end: Callback<T> = (error, answer) => {
    if (isShown() && (error || isAsSent())) return endHere(error, answer);
    endElsewhere(error, answer);
    if (isShown()) ends.onEnd?.(error, answer);
  };
  const uncover = ends.isQuiet ? end : underOverlay(end);
  ends.locks?.toggleAttribute('inert', true);
  return (error, answer) => {
    // Before the overlay closes, which gives the focus back to a control that these may unlock.
    ends.locks?.toggleAttribute('inert', false);
    ends.always?.(error, answer);
    uncover(error, answer);
  };
}

/** Puts a text of the string table on the error console as it is stored, for an answer that is of no use. */
export function reportProblem(key: string): void {
  setViewError(wording(key));
}

/**
 * A failure goes to the error console and then to `onFailure`; anything else to `onAnswer`. For a part of a dialog, `tell`
 * is an `earlierFailureTeller`, which leaves that open.
 */
export function orReport<T>(
  onAnswer: (result: T | null) => void,
  onFailure?: (error: string) => void,
  tell = failureTeller(),
): Callback<T> {
  return (error, result) => {
    if (!error) return onAnswer(result);
    tell(error);
    onFailure?.(error);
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

/** Tells of each page of a list whether it brings anything new. A server may give the same one for every offset. */
export function newsWatch(): (page: readonly unknown[]) => boolean {
  const known = new Set<string>();
  return (page) => {
    const before = known.size;
    for (const row of page) known.add(JSON.stringify(row));
    return known.size > before;
  };
}

/**
 * Reads a whole list for `el`, one page after the other for as long as they come back full and bring anything new. One
 * loading line stays below the rows from the first request to the last page: a list that is still coming must not look
 * complete. It stops without a word when `el` leaves the page or a later request is made for it.
 */
export function everyPage<Answer, Row>(el: Element, paging: Paging<Answer, Row>): void {
  const bringsNews = newsWatch();
  const end = whileLoading<number>(
    el,
    orReport((total) => paging.onDone?.(total ?? 0), paging.onFailure),
  );
  const list = newest.get(el);
  const line = el.lastElementChild;

  function ask(offset: number): void {
    paging.request(offset, (error, answer) => {
      if (!isAwaited(el, list)) return;
      if (error) return end(error, null);
      const page = (answer && paging.rowsOf(answer)) || [];
      const rows = bringsNews(page) ? page : [];
      if (answer && rows.length) paging.onPage(rows, offset, answer);
      // `onPage` may itself have left the screen, or started the list again.
      if (!isAwaited(el, list)) return;
      if (rows.length < config.MAX_DATA) return end(null, offset + rows.length);
      // Where the page was drawn into `el`, the line went with what had been there.
      if (line && !line.isConnected) el.append(line);
      ask(offset + config.MAX_DATA);
    });
  }
  ask(0);
}
