import { config } from '../../config';
import { find, findAll, hide, show, toggle } from '../../toolkit';
import type { SearchForm } from './searchForm';
import {
  drawRows,
  type Fields,
  requestRows,
  rowId,
  type SearchType,
  searchField,
  type TableCallback,
} from './searchTypes';

export interface PaletteOptions {
  /** Selects the tariff of procedures and lab codes. */
  medicalSchemeMedNumber?: string | null;
  /** The date of service lies in an earlier year, whose tariff applies. */
  oldValue?: boolean;
  skipPricing?: boolean;
}

const RESULT_ROWS = '#search-result [data-click]';

/** The dialog in which codes are searched page by page and picked into a selection. */
export class SearchPalette {
  /** In the order picked. */
  readonly selection: Fields[] = [];
  private searchData: Fields = {};
  /** The offset last asked for. It lies beyond `page` while the answer is awaited, and when there was nothing more. */
  private offset = 0;
  private page: { offset: number; rows: Fields[] } = { offset: 0, rows: [] };

  constructor(
    private readonly dialog: HTMLElement,
    private readonly form: SearchForm,
    private readonly type: SearchType,
    private readonly options: PaletteOptions,
  ) {}

  search(search: Fields): void {
    const { medicalSchemeMedNumber, oldValue } = this.options;
    // Only the search records of procedures and lab codes declare these two, and so send them.
    this.searchData = {
      ...search,
      [searchField(this.type, 'medical_scheme_number')]: medicalSchemeMedNumber || undefined,
      [searchField(this.type, 'old_value')]: oldValue || undefined,
    };
    hide(this.part('#search-toggle'));
    this.runTypedSearch(0);
  }

  next(): void {
    this.runTypedSearch(this.page.offset + config.MAX_DATA);
  }

  previous(): void {
    this.runTypedSearch(Math.max(0, this.offset - config.MAX_DATA));
  }

  clear(): void {
    this.part('#search-result').replaceChildren();
    hide(this.part('#search-toggle'));
    this.form.clear();
    this.form.focus();
  }

  private runTypedSearch(offset: number): void {
    this.offset = offset;
    this.part('#search-result').replaceChildren();
    // Already now: a page without rows is never called back, and there must be a way back from it.
    if (offset) show(this.part('#search-toggle-previous'));
    requestRows<Fields>(
      this.type,
      { ...this.searchData, [searchField(this.type, 'current_ctx')]: offset },
      // A failure is not for the error console, which would close the dialog and lose the picks.
      (error, rows) => (error ? this.form.showFailure() : this.showPage(offset, rows ?? [])),
    );
  }

  private showPage(offset: number, rows: Fields[]): void {
    const focused = document.activeElement;
    this.page = { offset, rows };
    show(this.part('#search-toggle'));
    toggle(this.part('#search-toggle-previous'), offset > 0);
    toggle(this.part('#search-toggle-next'), rows.length === config.MAX_DATA);
    const { skipPricing } = this.options;
    drawRows(this.type, { el: this.part('#search-result'), rows, skipPricing }, this.onListAnswer);
    this.markSelection();
    if (focused?.matches('.display-none')) this.focusResults();
  }

  private readonly onListAnswer: TableCallback<Fields> = (_error, picked) => {
    if (typeof picked === 'number') this.drop(picked);
    else this.pick(picked);
    this.markSelection();
  };

  /** The same row twice running is a double click. Picked again later, it is wanted twice. */
  private pick(row: Fields): void {
    const last = this.selection.at(-1);
    if (last && rowId(this.type, last) === rowId(this.type, row)) return;
    // A copy, because callers price and number the picks in place.
    const rows = [{ ...row }];
    const { skipPricing } = this.options;
    const layout = { skipPricing, skipCb: true, remove: true, append: last !== undefined };
    this.selection.push(...rows);
    drawRows(this.type, { el: this.part('#search-pallet'), rows, ...layout }, this.onListAnswer);
    show(this.part('#search-border'), this.part('#search-controls-return'));
  }

  private drop(position: number): void {
    this.selection.splice(position, 1);
    const area = this.part('#search-pallet');
    const controls = findAll(area, 'button');
    const neighbour = controls[position] ?? controls.at(-1);
    if (neighbour) return neighbour.focus();
    area.replaceChildren();
    this.focusResults();
  }

  private markSelection(): void {
    const ids = new Set(this.selection.map((row) => rowId(this.type, row)));
    const drawn = findAll(this.dialog, RESULT_ROWS);
    this.page.rows.forEach((row, i) => {
      drawn[i]?.classList.toggle('row-picked', ids.has(rowId(this.type, row)));
    });
    this.part('.palette-count').textContent = String(this.selection.length);
  }

  /** For when the control that had the focus has gone. */
  private focusResults(): void {
    const first = this.dialog.querySelector<HTMLElement>(RESULT_ROWS);
    (first ?? this.form).focus();
  }

  private part(selector: string): HTMLElement {
    return find(this.dialog, selector);
  }
}
