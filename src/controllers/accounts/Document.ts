/*
 * Shows an account's files below a block for uploading more. An upload passes through two
 * requests' worth of steps: DocumentNew answers with the files and their owner, then `record`
 * stores them against the account and the list is read again. Cache and last owner are shared by
 * these steps, so the cache has to be set before either half is drawn.
 */
import { config } from '../../config';
import type { Data, Id } from '../../models';
import type { Composite } from '../../models/accounts/account';
import { find, findAll, hide, toggle } from '../../toolkit';
import { Controller, controller, draw, newController, Store, wrapped, written } from '../../utils';
import { views } from '../../views';
import { referenceOf } from './composite';
import type { OnDocument } from './DocumentList';

/** The Documents tab: the upload block above the account's files. */
export class Document extends Controller {
  private cache?: { list: HTMLElement; upload: HTMLElement; account: Composite; cb: OnDocument };
  /**
   * Not part of the cache, so it survives a new drawing of the tab. The next upload block starts
   * with this person.
   */
  private lastOwner?: Id;

  /** `cb` gets the chosen row, with the file's whole address as its location. */
  handleSetView({ el, document }: { el: HTMLElement; document: Data<'Document'> }, cb: OnDocument): void {
    draw(el, wrapped(views.Document));
    const account = document.document_account ?? {};
    this.cache = { list: find(el, '#document-list'), upload: find(el, '#document-new'), account, cb };
    this.setViewList();
    this.handleSetViewNew();
  }

  handleSetViewNew(): void {
    if (!this.cache) return;
    const { list, upload, account } = this.cache;
    // Narrows the list to the person chosen in the upload block, by looking for the first name
    // anywhere in a row's text. Ann therefore also keeps the rows of an Annette. Called without a
    // name, it shows the rows again.
    const onOwner = (firstName = '') => {
      for (const row of findAll(list, '.row[data-click]')) toggle(row, !!row.textContent?.includes(firstName));
    };
    const documentNew = { document_new_account: account, document_new_person: this.lastOwner };
    newController('DocumentNew').handleSetView({ el: upload, documentNew, onOwner }, (answer, personId) => {
      hide(upload);
      this.lastOwner = personId;
      this.record(account, answer?.document_document, personId);
    });
  }

  private record(account: Composite, files: Data<'Document'>['document_document'], personId?: Id): void {
    const record = Store.DocumentNew({
      document_new_account: account,
      document_new_document: files,
      document_new_person: personId,
    });
    const reload = () => this.setViewList();
    controller('DocumentNew').setDocumentNew(record, written({ onEnd: reload }));
  }

  private setViewList(): void {
    // A reload can come after the user has left the tab, and then has no list to fill.
    if (!this.cache?.list.isConnected) return;
    const { list, account, cb } = this.cache;
    const documentList = { document_list_account_uuid: referenceOf(account) };
    controller('DocumentList').handleSetView({ el: list, documentList }, (_, row) => {
      // The address is put on a copy. Were it written to the row itself, a second click would put
      // the server's location in front twice.
      if (row.document_location)
        cb(null, { ...row, document_location: config.FILE_SERVER_LOCATION + row.document_location });
    });
  }
}
