import type { Callback, Data, Rec } from '../../models';
import { find } from '../../toolkit';
import { Controller, controller, draw, fill, Store, wrapped, written } from '../../utils';
import { views } from '../../views';

interface NoteNewArguments {
  el: HTMLElement;
  /** What every post sends, besides the text. */
  noteNew?: Data<'NoteNew'>;
}

/** The form that adds a note. It is emptied only by a post that succeeded. */
export class NoteNew extends Controller {
  private cache?: NoteNewArguments & { cb?: Callback<Rec<'NoteNew'>> };

  /** `cb` hears of every post. */
  handleSetView({ el, noteNew }: NoteNewArguments, cb?: Callback<Rec<'NoteNew'>>): void {
    this.cache = { el, noteNew, cb };
    const content = fill(views.NoteNew.content, { 'notenew-noteform': views.Note.form });
    draw(el, wrapped(views.NoteNew, content));
  }

  handleDoAddNoteNewUi(form: HTMLElement): void {
    const note = controller('Note').getDataFromUi(find(form, '#notenew-noteform'), find(form, '#notenew-validation'));
    if (note) this.handleDoAddNoteNewReq(note);
  }

  handleDoAddNoteNewReq(note: Data<'Note'>): void {
    if (!this.cache) return;
    const { el, noteNew, cb } = this.cache;
    const onAnswer = () => find<HTMLFormElement>(el, 'form').reset();
    const record = Store.NoteNew({ ...noteNew, note_new_note: note.note_note });
    this.setNoteNew(record, written({ form: el, onAnswer, onEnd: cb }));
  }
}
