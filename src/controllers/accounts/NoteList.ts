import type { Data } from '../../models';
import { Controller, drawList, Store, utils } from '../../utils';
import { views } from '../../views';
import { fullNameOf } from './people';
import { loadList } from './tabLists';

export class NoteList extends Controller {
  /** Shows the first page. */
  handleSetView({ el, noteList }: { el: HTMLElement; noteList: Data<'NoteList'> }): void {
    const query = Store.NoteList({ note_list_current_ctx: 0, ...noteList });
    loadList<Data<'Note'>>(
      el,
      (deliver) => this.getNoteList(query, (error, answer) => deliver(error, answer?.note_list_result ?? null)),
      (noteListResults) => this.setViewTable({ el, noteListResults }),
    );
  }

  setViewTable({ el, noteListResults }: { el: HTMLElement; noteListResults: Data<'Note'>[] }): void {
    const rows = noteListResults.map((note) => ({
      tmp_note_timestamp: utils.datetime.setFriendly(note.note_timestamp, true),
      tmp_note_full_name: fullNameOf(note.note_person),
      tmp_note_note: note.note_note,
    }));
    drawList(el, { rows, item: views.NoteList.listItemTable, headings: views.NoteList.listHeadingsTable });
  }
}
