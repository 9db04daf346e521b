import { hide, show } from '../../toolkit';

interface Options<Row> {
  box: HTMLInputElement;
  results: HTMLElement;
  request(text: string, onRows: (rows: Row[]) => void): void;
  /** Each row must lead to `pick` with its position. */
  drawRows(el: HTMLElement, rows: Row[]): void;
  codeOf(row: Row): unknown;
  onPick(row: Row): void;
}

const SHORTEST_SEARCH = 3;

/** A box that finds codes while the user types, and the rows below it. */
export class LiveSearch<Row> {
  /** The rows on show. Each search gets a list of its own, by which a late answer knows that it is late. */
  private found: Row[] = [];
  /** A quick typist presses Enter before the rows are there. It counts once they are. */
  private isEnterWaiting = false;

  constructor(private readonly options: Options<Row>) {}

  search(): void {
    const { box, results } = this.options;
    const found: Row[] = [];
    this.found = found;
    this.isEnterWaiting = false;
    results.replaceChildren();
    hide(results);
    if (box.value.length < SHORTEST_SEARCH) return;
    this.options.request(box.value, (rows) => {
      if (found !== this.found || !results.isConnected || !rows.length) return;
      found.push(...rows);
      this.options.drawRows(results, found);
      show(results);
      // Beneath a dialog or the overlay, the list is being worked on or sent as it stood.
      if (this.isEnterWaiting && !box.closest('[inert]')) this.submit();
    });
  }

  /** Enter takes the code that was typed out, or the only one found. Among several it leads to the first. */
  submit(): void {
    const { box, results, codeOf } = this.options;
    this.isEnterWaiting = !this.found.length;
    const typed = this.found.findIndex((row) => String(codeOf(row)).toUpperCase() === box.value.trim().toUpperCase());
    if (typed >= 0 || this.found.length === 1) this.pick(Math.max(typed, 0));
    else results.querySelector<HTMLElement>('[data-click]')?.focus();
  }

  pick(position: string | number): void {
    const row = this.found[Number(position)];
    this.restart();
    if (row) this.options.onPick(row);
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
}
