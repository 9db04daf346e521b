/*
 * Reads a person's entries and shows them as a table whose rows pass their entry to the caller, or
 * as an empty notice if there are none. What was drawn is kept in `shown`, and `setViewCurrent`
 * uses it to find the row of an entry by its id.
 */
import type { Data, Id } from '../../models';
import { type Entry, idOfEntry } from '../../models/clinical/healthRecord';
import { findAll, markCurrent } from '../../toolkit';
import { Controller, draw, isSameId, orReport, Store, utils, whileLoading } from '../../utils';
import { views } from '../../views';
import { diagnosisCodes } from '../codes/codeTexts';
import { answerRow, drawTable } from '../core/choices';

interface Options {
  el: HTMLElement;
  electronicHealthRecordList: Data<'ElectronicHealthRecordList'>;
  /** With the number of rows that are shown, also after a failure. */
  onLoaded(count: number): void;
}

function displayOf(entry: Entry, position: number): object {
  const day = entry.electronic_health_record_meta?.electronic_health_record_meta_dos;
  return {
    tmp_electronic_health_record_array_index: position,
    tmp_electronic_health_record_timestamp: utils.datetime.setFriendlyMcDob(day),
    tmp_electronic_health_record_diagnosis: diagnosisCodes(entry.electronic_health_record_diagnosis),
  };
}

/** A person's entries, in the server's order. */
export class ElectronicHealthRecordList extends Controller {
  /**
   * Undefined until the first answer is drawn. A failed read does not change it.
   */
  private shown?: { el: HTMLElement; rows: Entry[] };

  readonly handleDoSelectElectronicHealthRecordList = answerRow;

  handleSetView({ el, electronicHealthRecordList, onLoaded }: Options, onEntry: (entry: Entry) => void): void {
    const { listHeadingsTableMini: headings, listItemTableMini: item, contentEmpty } = views.ElectronicHealthRecordList;
    const setViewList = (answer: Data<'ElectronicHealthRecordList'> | null) => {
      const rows = answer?.electronic_health_record_list_result ?? [];
      if (rows.length) drawTable(el, { rows, headings, item, displayOf }, onEntry);
      else draw(el, contentEmpty);
      // Set before `onLoaded`, because the caller may mark the open entry from there, and
      // `setViewCurrent` does nothing without it.
      this.shown = { el, rows };
      onLoaded(rows.length);
    };
    el.replaceChildren();
    // The 0 is a default: it stands before the spread, so a value given by the caller replaces it.
    this.getElectronicHealthRecordList(
      Store.ElectronicHealthRecordList({ electronic_health_record_list_current_ctx: 0, ...electronicHealthRecordList }),
      whileLoading(
        el,
        orReport(setViewList, () => onLoaded(0)),
      ),
    );
  }

  /** Marks the row of the entry that is open; without an id, none. */
  setViewCurrent(id?: Id): void {
    if (!this.shown) return;
    const { el, rows } = this.shown;
    // The element at position i is taken for `rows[i]`, so the table needs exactly one
    // `[data-click]` element for each row, in the same order. With ids 4 and 7 in the list and 7
    // given, the second row is marked.
    markCurrent(findAll(el, '[data-click]'), (_, i) => isSameId(idOfEntry(rows[i]), id));
  }
}
