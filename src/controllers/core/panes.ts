/** A settings pane that keeps a short list: its table, its add dialog and its removal dialog. */
import type { Callback } from '../../models';
import { closeDialogs, find, hide, toggle } from '../../toolkit';
import { bound, Controller, controller, draw, keepsTyped, orReport, whileLoading, written } from '../../utils';
import type { Fetch } from './choices';

export type RemovalCallback<Row> = (error: null, row: Row, action: 'delete') => void;

interface Pane<Row> {
  /** Made with `pane` of `views/core/panes.ts`. */
  markup: string;
  fetch: Fetch<Row>;
  setViewTable(el: HTMLElement, rows: Row[], cb: RemovalCallback<Row>): void;
  remove(row: Row, cb: Callback<unknown>): void;
}

/** Draws the pane, calls `cb` and loads the table. What it returns loads the table again. */
export function openPane<Row>(el: HTMLElement, pane: Pane<Row>, cb?: () => void): () => void {
  draw(el, pane.markup);
  const list = find(el, '.pane-list');
  const emptyNote = find(el, '.empty');

  function load(): void {
    list.replaceChildren();
    hide(emptyNote);
    pane.fetch(whileLoading(list, orReport(showRows)));
  }

  function showRows(rows: Row[] | null): void {
    toggle(emptyNote, !rows?.length);
    if (rows?.length) pane.setViewTable(list, rows, (_, row) => pane.remove(row, written({ onEnd: load })));
  }

  cb?.();
  load();
  return load;
}

/** The controller that asks before one of its rows is removed. */
export abstract class RemovalDialog<Row> extends Controller {
  private confirm?: () => void;

  /** The dialog, bound with the row. */
  protected abstract getViewOptions(row: Row): string;

  setViewOptionMenu(row: Row, cb: RemovalCallback<Row>): void {
    this.confirm = () => cb(null, row, 'delete');
    controller('Lightbox').setViewFullscreen(this.getViewOptions(row));
  }

  handleDoRemoveItemUi(): void {
    this.handleDoGoBackUi();
    this.confirm?.();
  }

  handleDoGoBackUi(): void {
    controller('Lightbox').removeViewFullscreen();
  }
}

const ADD_DIALOG_ID = 'practicenew-lightbox';

/** The controller of a dialog that adds one row. Its caller gets only a row that the server has stored. */
export abstract class AddDialog<Row> extends Controller {
  private opened?: { dialog: HTMLElement; cb: Callback<Row> };

  /** Opens the dialog with the inputs showing `record`, and gives its element. `drawRest` adds its widgets. */
  protected open(
    markup: string,
    record: object,
    cb: Callback<Row>,
    drawRest?: (dialog: HTMLElement) => void,
  ): HTMLElement {
    const dialog = controller('Lightbox').setViewFullscreen(bound(markup, record), ADD_DIALOG_ID);
    this.opened = { dialog, cb };
    drawRest?.(dialog);
    keepsTyped(dialog, `${this.constructor.name} ${JSON.stringify(record)}`);
    return dialog;
  }

  /**
   * The callback for the dialog's write. `rowOf` makes of the server's answer what the caller gets. With `tellFailure`,
   * a failure reaches the caller too, whose dialogs stay open.
   */
  protected whenStored<Answer>(
    rowOf: (answer: Answer | null) => Row | undefined,
    { tellFailure = false } = {},
  ): Callback<Answer> {
    const { opened } = this;
    const onAnswer = (answer: Answer | null) => {
      if (!opened) return;
      closeDialogs([opened.dialog]);
      opened.cb(null, rowOf(answer) ?? null);
    };
    const onEnd = (error: string | null) => error && tellFailure && opened?.cb(error, null);
    return written({ keepsDialogs: tellFailure, onAnswer, onEnd });
  }

  handleDoGoBackUi(): void {
    controller('Lightbox').removeViewFullscreen(ADD_DIALOG_ID);
  }
}
