import type { Callback } from '../../models';
import {
  afterDialogs,
  drawHits,
  find,
  findAll,
  focusResults,
  holdResults,
  isFocusLost,
  leadDown,
  msUntilPause,
  toggle,
} from '../../toolkit';
import { controller, utils } from '../../utils';
import { failureKey } from '../../utils/http';
import { noteMore } from './firstPage';

/** A family of codes: where they are looked up, and where a chosen one goes. */
export interface Codes<Row> {
  /** A failure is told beside the box, not on the error console. */
  request(text: string, cb: Callback<Row[]>): void;
  /** Each row must lead to `pick` with its position. */
  drawRows(el: HTMLElement, rows: Row[]): void;
  codeOf(row: Row): unknown;
  onPick(row: Row): void;
  /** Calls back once `opensDialog` and `onPick` know what they go by. */
  whenKnown?(cb: () => void): void;
  /** Whether `onPick` asks for more in a dialog. */
  opensDialog?(row: Row): boolean;
}

interface Options<Row> extends Codes<Row> {
  /** Stands in a form with `enteredCodes` of the views. */
  box: HTMLInputElement;
  results: HTMLElement;
}

interface Lookup<Row> {
  text: string;
  codes: Codes<Row>;
  /** Absent until the answer is there. */
  rows?: Row[];
  hasFailed?: boolean;
  /** `whenKnown` has called back. */
  isKnown?: boolean;
  /** Enter was pressed, and has led to the rows. */
  isOffered?: boolean;
}

const SHORTEST_SEARCH = 3;

const isSameCode = (a: unknown, b: unknown) => String(a).trim().toUpperCase() === String(b).trim().toUpperCase();

/** The code that was typed out, or the only one found. */
function chosenIn<Row>({ text, codes, rows = [] }: Lookup<Row>): Row | undefined {
  const exact = rows.find((row) => isSameCode(codes.codeOf(row), text));
  return exact ?? (rows.length === 1 ? rows[0] : undefined);
}

/** Its dialog would take the keys of a user who is typing the next codes. */
function opensDialog<Row>(lookup: Lookup<Row>): boolean {
  const row = chosenIn(lookup);
  return !!row && !!lookup.codes.opensDialog?.(row);
}

/**
 * To be asked before anything with codes is saved, sent or printed. The user is told if one is still being looked up, or
 * has not left its box.
 */
export function hasAllCodes(): boolean {
  const isAwaited = document.querySelector('.codes-awaited:not(.display-none)') !== null;
  const boxes = findAll<HTMLInputElement>(document, 'form:has(.codes-awaited) [type="search"]');
  const left = boxes.filter((box) => box.value.trim());
  // The dialog gives the focus back.
  left[0]?.focus();
  if (isAwaited) utils.validation.setUiFailedLightbox('%stringz_validation_codeawaited%');
  else if (left.length) {
    const texts = left.map((box) => box.value.trim()).join(', ');
    utils.validation.setUiFailedLightbox(`${texts}: %stringz_validation_codeleft%`);
  }
  return !isAwaited && !left.length;
}

/**
 * A box that finds codes while the user types, and the rows below it. A quick typist presses Enter before the rows are
 * there: the text then leaves the box, which is free for the next one, and its line follows once it is found.
 */
export class LiveSearch<Row> {
  private codes: Codes<Row>;
  private inBox: Lookup<Row>;
  /** Those that Enter was pressed for, in the order typed. */
  private entered: Lookup<Row>[] = [];
  private notAdded: Lookup<Row>[] = [];

  constructor(private readonly options: Options<Row>) {
    this.codes = options;
    this.inBox = { text: '', codes: options };
    leadDown(options.box, () => options.results);
  }

  get isShown(): boolean {
    const { box } = this.options;
    return box.isConnected && !box.closest('.display-none');
  }

  search(): void {
    const { box, results } = this.options;
    const { inBox } = this;
    const { text, isOffered } = inBox;
    this.inBox = this.lookUp(box.value, this.codes);
    holdResults(results);
    if (this.inBox.rows) this.drawRows();
    // Other text in its place is the next code, typed without a look at the rows.
    if (!isOffered || box.value.startsWith(text) || text.startsWith(box.value)) return;
    this.notAdded.push(inBox);
    this.showEntered();
  }

  /** For when the same codes have other prices. */
  searchAgain(): void {
    this.entered = this.entered.map(({ text, codes }) => this.lookUp(text, codes));
    this.search();
  }

  /** The box finds these from now on. What was entered before stays with its own family. */
  switchTo(codes: Codes<Row>): void {
    this.codes = codes;
    this.clear();
  }

  /** Enter takes the code that leaves no doubt. Among several on show it leads to the first. */
  submit(): void {
    const { inBox } = this;
    if (inBox.rows?.length) {
      const chosen = chosenIn(inBox);
      if (chosen) this.pick(inBox.rows.indexOf(chosen));
      else this.focusRows();
    } else if (inBox.text.trim()) {
      this.clear();
      this.enter(inBox.hasFailed ? this.lookUp(inBox.text, inBox.codes) : inBox);
    }
  }

  pick(position: string | number): void {
    const { inBox } = this;
    const row = inBox.rows?.[Number(position)];
    this.restart();
    if (row) this.enter({ ...inBox, rows: [row] });
  }

  /** For rows that were found elsewhere. `onPick` is called once for them all, after the codes entered before them. */
  add(rows: Row[], onPick: () => void): void {
    const { codes } = this;
    const added = rows.map((row) => String(codes.codeOf(row)));
    this.tellLeftOut(added, false);
    this.enter({ text: added.join(', '), codes: { ...codes, onPick }, rows: rows.slice(0, 1) });
  }

  clear(): void {
    this.options.box.value = '';
    this.search();
  }

  /** Leaves the box ready for the next code. */
  restart(): void {
    this.clear();
    this.options.box.focus();
  }

  /** For codes that were found, and then left out of the list all the same, or are in it now. */
  tellLeftOut(codes: string[], areLeftOut: boolean): void {
    this.notAdded = this.notAdded.filter(({ text }) => !codes.some((code) => isSameCode(code, text)));
    if (areLeftOut) this.notAdded.push(...codes.map((text) => ({ text, codes: this.codes })));
    this.showEntered();
  }

  /** The user has seen what was not added. */
  dismiss(): void {
    this.notAdded = [];
    this.showEntered();
    this.options.box.focus();
  }

  private lookUp(text: string, codes: Codes<Row>): Lookup<Row> {
    const lookup: Lookup<Row> = { text, codes };
    if (text.length < SHORTEST_SEARCH) return { ...lookup, rows: [] };
    codes.request(text, (error, rows) => {
      lookup.rows = rows ?? [];
      lookup.hasFailed = !!error;
      if (lookup === this.inBox) this.showRows();
      else this.takeEntered();
    });
    return lookup;
  }

  private showRows(): void {
    const { box, results } = this.options;
    if (!this.inBox.rows || !results.isConnected) return;
    const isHere = box.form?.contains(document.activeElement) || isFocusLost();
    if (isHere) return this.drawRows();
    // They would push away what the user has gone on to. In the place of earlier ones they can show all the same.
    if (results.offsetHeight) this.drawRows(results.offsetHeight);
    box.addEventListener('focus', () => this.showRows(), { once: true });
  }

  /** In a place of so many pixels, or as high as they are. */
  private drawRows(place = 0): void {
    const { results } = this.options;
    const { codes, rows, hasFailed } = this.inBox;
    drawHits(results, () => {
      results.replaceChildren();
      if (hasFailed) controller('Loading').setViewFailure(results);
      else if (rows?.length) {
        codes.drawRows(results, rows);
        noteMore(results, rows);
      }
      toggle(results, place > 0 || results.hasChildNodes());
      results.style.cssText = place ? `display: block; height: ${place}px; overflow-y: auto` : '';
      results.scrollTop = 0;
    });
  }

  private focusRows(): void {
    this.inBox.isOffered = true;
    focusResults(this.options.results, this.options.box);
  }

  private enter(lookup: Lookup<Row>): void {
    this.entered.push(lookup);
    this.takeEntered();
  }

  /** Takes what was entered as far as it is answered, unless another screen has taken the place of this one. */
  private takeEntered(): void {
    const { box } = this.options;
    while (box.isConnected && this.entered[0]?.rows) {
      // A dialog may be at work on the lines as they stood when it opened, and would put those back.
      if (box.closest('[inert]')) {
        afterDialogs(() => this.takeEntered());
        break;
      }
      const [next] = this.entered;
      if (next.codes.whenKnown && !next.isKnown) {
        next.codes.whenKnown(() => {
          next.isKnown = true;
          this.takeEntered();
        });
        break;
      }
      const msToWait = opensDialog(next) ? msUntilPause() : 0;
      if (msToWait) {
        setTimeout(() => this.takeEntered(), msToWait);
        break;
      }
      this.entered.shift();
      if (!this.handOver(next) && !this.offer(next)) this.notAdded.push(next);
    }
    this.showEntered();
  }

  private handOver(lookup: Lookup<Row>): boolean {
    const row = chosenIn(lookup);
    if (!row) return false;
    const hadFocus = !isFocusLost();
    this.tellLeftOut([lookup.text, String(lookup.codes.codeOf(row))], false);
    lookup.codes.onPick(row);
    if (hadFocus && isFocusLost()) this.options.box.focus();
    return true;
  }

  /** Puts the text back with its rows below it, if the user has done nothing else since. */
  private offer(lookup: Lookup<Row>): boolean {
    const { box } = this.options;
    const isWaitedFor = !this.entered.length && !box.value && (document.activeElement === box || isFocusLost());
    if (!lookup.rows?.length || !isWaitedFor || lookup.codes !== this.codes) return false;
    box.value = lookup.text;
    this.inBox = lookup;
    this.showRows();
    this.focusRows();
    return true;
  }

  private showEntered(): void {
    const form = this.options.box.closest('form') ?? document;
    const name = (selector: string, texts: string[]) => {
      const el = find(form, selector);
      const [names, text] = [find(el, 'b'), texts.join(', ')];
      // A screen reader reads out again whatever is written again.
      if (names.textContent !== text) names.textContent = text;
      toggle(el, !!text);
    };
    const awaited = this.entered.map(({ text }) => text);
    name('.codes-awaited', awaited);
    const failed = ` (${utils.stringz.get(failureKey('%stringz_search_unanswered%'))})`;
    const notAdded = this.notAdded.map(({ text, hasFailed }) => text + (hasFailed ? failed : ''));
    name('.codes-not-added', notAdded);
  }
}
