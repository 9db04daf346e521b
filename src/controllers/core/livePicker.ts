/** An input that searches while it is typed into, with its results beneath it. Its markup is `livePicker` of the views. */
import type { Callback } from '../../models';
import { find, focusResults, hide, show } from '../../toolkit';
import { latest, whileLoading } from '../../utils';

export class LivePicker<Row> {
  readonly input: HTMLInputElement;
  /** Holds the loading line, or the note that the search failed. */
  private readonly state: HTMLElement;
  private readonly results: HTMLElement;
  private rows: Row[] = [];
  /** Enter was pressed before the rows were there. */
  private isEntered = false;

  constructor(
    private readonly el: HTMLElement,
    private readonly cb: (error: null, row: Row) => void,
  ) {
    this.input = find(el, 'input');
    this.state = find(el, '.live-picker-state');
    this.results = find(el, '.live-picker-results');
    this.input.addEventListener('keydown', (event) => {
      if (event.key !== 'Enter') return;
      // The picker may stand in a form, which is not ready to be sent.
      event.preventDefault();
      this.isEntered = true;
      this.takeEntered();
    });
  }

  /** The callback of a search. Its failure is not for the error console, which would close the dialog around the picker. */
  listing<Answer>(
    rowsOf: (answer: Answer) => Row[] | undefined,
    drawRows: (el: HTMLElement, rows: Row[]) => void,
  ): Callback<Answer> {
    this.close();
    return whileLoading(this.state, (_error, answer) => {
      const rows = answer && rowsOf(answer);
      if (!rows?.length) return;
      this.rows = rows;
      drawRows(this.results, rows);
      show(this.results);
      if (this.input === document.activeElement) this.takeEntered();
    });
  }

  pick(row: Row | null | undefined): void {
    this.close();
    if (!row) return;
    this.input.focus();
    this.cb(null, row);
  }

  /** Empties the picker, and gives the callback for the full search that takes over. */
  handOver(): (error: null, row: Row) => void {
    this.close();
    this.input.value = '';
    return this.cb;
  }

  /** Shows the text, and takes no more input. */
  lock(text: string | number | undefined): void {
    this.close();
    Object.assign(this.input, { value: text ?? '', disabled: true });
    hide(find(this.el, '.icon-button'));
  }

  /** Hides the results, and drops the answer of a search that is still out. */
  close(): void {
    this.rows = [];
    this.isEntered = false;
    hide(this.results);
    this.state.replaceChildren();
    latest(this.state, () => {});
  }

  /** Enter takes the only row. Among several it leads to the first. */
  private takeEntered(): void {
    const { rows, isEntered } = this;
    if (!isEntered || !rows.length) return;
    this.isEntered = false;
    if (rows.length === 1) this.pick(rows[0]);
    else focusResults(this.results, this.input);
  }
}
