/** An input that searches while it is typed into, with its results beneath it. Its markup is `livePicker` of the views. */
import type { Callback } from '../../models';
import { drawHits, find, focusResults, hide, holdResults, leadDown, toggle, typeOn } from '../../toolkit';
import { latest, whileLoading } from '../../utils';
import { noteMore } from './firstPage';

export class LivePicker<Row> {
  readonly input: HTMLInputElement;
  /** Holds the loading line, or the note that the search failed. */
  private readonly state: HTMLElement;
  private readonly results: HTMLElement;
  private rows: Row[] = [];
  /** Enter was pressed before the rows were there. */
  private isEntered = false;
  private isSearching = false;
  /** What was typed after that Enter. It is meant for the input to which the pick leads. */
  private typedOn = '';

  constructor(
    private readonly el: HTMLElement,
    private readonly cb: (error: null, row: Row) => void,
    /** Whether Enter may take the row without a look at it. */
    private readonly isExpected = (_row: Row) => true,
  ) {
    this.input = find(el, 'input');
    this.state = find(el, '.live-picker-state');
    this.results = find(el, '.live-picker-results');
    leadDown(this.input, () => this.results);
    this.input.addEventListener('keydown', (event) => {
      if (event.key !== 'Enter') return this.holdTyping(event);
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
    this.forget();
    this.isSearching = true;
    holdResults(this.results);
    return whileLoading(this.state, (_error, answer) => {
      this.isSearching = false;
      const rows = answer && rowsOf(answer);
      drawHits(this.results, () => {
        toggle(this.results, !!rows?.length);
        if (!rows?.length) return;
        this.rows = rows;
        drawRows(this.results, rows);
        noteMore(this.results, rows);
      });
      if (this.input === document.activeElement) this.takeEntered();
    });
  }

  pick(row: Row | null | undefined): void {
    const { typedOn } = this;
    this.close();
    if (!row) return;
    this.input.focus();
    this.cb(null, row);
    if (typedOn && this.input !== document.activeElement) typeOn(typedOn);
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
    this.forget();
    drawHits(this.results, () => hide(this.results));
    this.state.replaceChildren();
    latest(this.state, () => {});
  }

  private forget(): void {
    this.rows = [];
    this.isEntered = false;
    this.isSearching = false;
    this.typedOn = '';
  }

  private holdTyping(event: KeyboardEvent): void {
    const { key, altKey, ctrlKey, metaKey } = event;
    if (!this.isEntered || !this.isSearching || key.length > 1 || altKey || ctrlKey || metaKey) return;
    event.preventDefault();
    this.typedOn += key;
  }

  /** Enter takes the only row. Among several it leads to the first. */
  private takeEntered(): void {
    const { rows, isEntered } = this;
    if (!isEntered || !rows.some(this.isExpected)) return;
    this.isEntered = false;
    if (rows.length === 1) this.pick(rows[0]);
    else focusResults(this.results, this.input);
  }
}
