/** The selection of a list whose rows have a switch each, as the EDI log's and the payment log's have. */
import { hide, toggle } from '../../toolkit';

interface Entry<Row> {
  row: Row;
  control: HTMLInputElement;
  /** What the control shows. Asking thousands of them would slow down every page of a long list. */
  isOn: boolean;
  isHidden: boolean;
}

/** Of a list that comes page after page, the rows that are still to come. */
interface Rest<Row> {
  /** Which of them "select all" has taken already. */
  takes?(row: Row): boolean;
  /** What had been selected before that, by its keys. */
  before?: ReadonlySet<unknown>;
}

const listeners = new WeakMap<Element, () => void>();

/** What the operation that a row's switch names does. */
export function answerSwitch(control: Element): void {
  listeners.get(control)?.();
}

/**
 * A set of rows by their keys, so that none is in it twice. It outlasts the pages of its list. However many switches
 * an operation sets, `onChange` hears of it once.
 */
export class RowSelection<Row> {
  private readonly chosen = new Map<unknown, Row>();
  private entries: Entry<Row>[] = [];
  private passes = (_row: Row) => true;
  /** None once the list is whole. */
  private rest?: Rest<Row>;

  constructor(
    private readonly keyOf: (row: Row) => unknown,
    private readonly onChange: (rows: Row[]) => void,
  ) {}

  /** In the order in which they were chosen. */
  get rows(): Row[] {
    return [...this.chosen.values()];
  }

  /** "Select all" is waiting for rows: whatever is done with the selection now would be done with a part of it. */
  get isFilling(): boolean {
    return !!this.rest?.takes;
  }

  /** Of the rows that are on show, if there are any. */
  get isAllSelected(): boolean {
    if (this.rest && !this.isFilling) return false;
    return (
      this.entries.some(({ isHidden }) => !isHidden) && this.entries.every((entry) => entry.isHidden || entry.isOn)
    );
  }

  /** No row passes the filter, and none is to come. */
  get isNoneShown(): boolean {
    return !this.rest && this.entries.every(({ isHidden }) => isHidden);
  }

  /** For a list that comes page after page: "select all" holds for its later pages too. `end` or `fail` must follow. */
  begin(): void {
    this.rest = {};
  }

  end(): void {
    this.rest = undefined;
    this.onChange(this.rows);
  }

  /** The rest never comes. A part of the list must not pass for "all": only what was selected before that stays so. */
  fail(): void {
    const { rest } = this;
    if (!rest?.takes) return;
    rest.takes = undefined;
    this.change(
      this.entries.filter(({ row }) => !rest.before?.has(this.keyOf(row))),
      false,
    );
  }

  /** Takes a page that was just drawn, with its switches in the same order. Unless appended, it replaces the others. */
  addPage(rows: readonly Row[], controls: readonly HTMLInputElement[], append = false): void {
    if (!append) this.entries = [];
    rows.forEach((row, i) => {
      const control = controls[i];
      if (!control) return;
      const key = this.keyOf(row);
      if (this.rest?.takes?.(row)) this.chosen.set(key, row);
      const entry = { row, control, isOn: this.chosen.has(key), isHidden: !this.passes(row) };
      this.entries.push(entry);
      control.checked = entry.isOn;
      if (entry.isHidden) hide(control.closest('li'));
      listeners.set(control, () => this.change([entry], control.checked));
    });
    if (this.rest) this.onChange(this.rows);
  }

  /** Of the rows that are on show. */
  selectAll(isOn: boolean): void {
    if (this.rest) {
      // Pressed again, it must not count the rows that it took itself.
      const before = this.rest.before ?? new Set(this.chosen.keys());
      this.rest = isOn ? { takes: this.passes, before } : {};
    }
    const shown = this.entries.filter(({ isHidden }) => !isHidden);
    this.change(shown, isOn);
  }

  /** Shows only the rows that pass, also of later pages. The others leave the selection, those of other pages too. */
  filter(passes: (row: Row) => boolean): void {
    const takes = this.rest?.takes;
    this.passes = passes;
    if (takes) this.rest = { ...this.rest, takes: (row) => takes(row) && passes(row) };
    for (const entry of this.entries) {
      entry.isHidden = !passes(entry.row);
      toggle(entry.control.closest('li'), !entry.isHidden);
    }
    for (const [key, row] of this.chosen) if (!passes(row)) this.chosen.delete(key);
    const hidden = this.entries.filter(({ isHidden }) => isHidden);
    this.change(hidden, false);
  }

  /** Shows every row, and selects none. */
  reset(): void {
    this.chosen.clear();
    for (const entry of this.entries) entry.isOn = entry.control.checked = false;
    this.filter(() => true);
  }

  private change(entries: Entry<Row>[], isOn: boolean): void {
    for (const entry of entries) {
      entry.isOn = entry.control.checked = isOn;
      if (isOn) this.chosen.set(this.keyOf(entry.row), entry.row);
      else this.chosen.delete(this.keyOf(entry.row));
    }
    this.onChange(this.rows);
  }
}
