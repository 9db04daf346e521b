import type { Data } from '../../models';
import type { DocumentRow } from '../../models/accounts/tabs';
import { Controller, Store, utils } from '../../utils';
import { views } from '../../views';
import { answerRow, drawTable } from '../core/choices';
import { fullNameOf } from './people';
import { loadList } from './tabLists';

export type OnDocument = (error: null, row: DocumentRow) => void;

export class DocumentList extends Controller {
  handleSetView({ el, documentList }: { el: HTMLElement; documentList: Data<'DocumentList'> }, cb: OnDocument): void {
    const query = Store.DocumentList(documentList);
    loadList<DocumentRow>(
      el,
      (deliver) => this.getDocumentList(query, (error, answer) => deliver(error, answer?.document_list_result ?? null)),
      (documentListResults) => this.setViewTable({ el, documentListResults }, cb),
    );
  }

  setViewTable(
    { el, documentListResults: rows }: { el: HTMLElement; documentListResults: DocumentRow[] },
    cb: OnDocument,
  ): void {
    const { listItemTable: item, listHeadingsTable: headings } = views.DocumentList;
    const displayOf = (row: DocumentRow, position: number) => ({
      tmp_document_array_index: position,
      tmp_document_timestamp: utils.datetime.setFriendly(row.document_timestamp),
      tmp_document_name: row.document_name?.trim() || row.document_location?.split('/').at(-1),
      tmp_document_person: fullNameOf(row.document_person) || '&nbsp;',
    });
    drawTable(el, { rows, item, headings, displayOf }, (row) => cb(null, row));
  }

  readonly handleDoSelectDocumentList = answerRow;
}
