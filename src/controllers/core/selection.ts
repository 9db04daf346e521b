/** The selection of a list whose rows have a switch each, as the EDI log's and the payment log's have. */
import { toggle } from '../../toolkit';

interface Entry<Row> {
  row: Row;
  control: HTMLInputElement;
  isHidden: boolean;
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

  constructor(
    private readonly keyOf: (row: Row) => unknown,
    private readonly onChange: (rows: Row[]) => void,
  ) {}

  /** In the order in which they were chosen. */
  get rows(): Row[] {
    return [...this.chosen.values()];
  }

  /** Of the rows that are on show, if there are any. */
  get isAllSelected(): boolean {
    const shown = this.entries.filter(({ isHidden }) => !isHidden);
    return shown.length > 0 && shown.every(({ control }) => control.checked);
  }

  /** Takes a page that was just drawn, with its switches in the same order. Unless appended, it replaces the others. */
  addPage(rows: readonly Row[], controls: readonly HTMLInputElement[], append = false): void {
    if (!append) this.entries = [];
    rows.forEach((row, i) => {
      const control = controls[i];
      if (!control) return;
      const entry = { row, control, isHidden: false };
      this.entries.push(entry);
      control.checked = this.chosen.has(this.keyOf(row));
      listeners.set(control, () => this.change([entry], control.checked));
    });
  }

  /** Of the rows that are on show. */
  selectAll(isOn: boolean): void {
    const shown = this.entries.filter(({ isHidden }) => !isHidden);
    this.change(shown, isOn);
  }

  /** Shows only the rows that pass. The others leave the selection, those of other pages too. Gives the number shown. */
  filter(passes: (row: Row) => boolean): number {
    for (const entry of this.entries) {
      entry.isHidden = !passes(entry.row);
      toggle(entry.control.closest('li'), !entry.isHidden);
    }
    for (const [key, row] of this.chosen) if (!passes(row)) this.chosen.delete(key);
    const hidden = this.entries.filter(({ isHidden }) => isHidden);
    this.change(hidden, false);
    return this.entries.length - hidden.length;
  }

  /** Shows every row, and selects none. */
  reset(): void {
    this.chosen.clear();
    for (const { control } of this.entries) control.checked = false;
    this.filter(() => true);
  }

  private change(entries: Entry<Row>[], isOn: boolean): void {
    for (const { row, control } of entries) {
      control.checked = isOn;
      if (isOn) this.chosen.set(this.keyOf(row), row);
      else this.chosen.delete(this.keyOf(row));
    }
    this.onChange(this.rows);
  }
}
