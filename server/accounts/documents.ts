/*
 * Lists the documents of an account and records uploads as its documents. An upload exists
 * beforehand without an account, and recording fills in its account and, if given, one person. A
 * row can be claimed once, after which the list shows it.
 */
import { DocumentRow } from '../../src/models/accounts/tabs';
import { fromRow } from '../frame/database';
import { type Feature, onGet, onPost } from '../frame/feature';
import { Refusal } from '../frame/http';
import { accountIdOf, accountIdOfHeader, placeOf } from './accounts';
import { personOf } from './persons';

/** The uploads that an account has recorded as its documents. */
export const documents: Feature = {
  handlers: [
    onGet('DocumentList', 'edition', (query, context) => {
      // Newest first by rowid, the order of insertion.
      const rows = context.db
        .prepare<[number], { person_id: number | null }>(
          `SELECT document_location, document_name, document_size, document_timestamp, person_id
          FROM uploads WHERE account_id = ? ORDER BY rowid DESC`,
        )
        .all(accountIdOf(query.document_list_account_uuid, context))
        .map((row) => ({
          ...fromRow(DocumentRow, row),
          document_person: row.person_id ? personOf(context.db, row.person_id) : undefined,
        }));
      return { document_list_result: rows };
    }),

    onPost('DocumentNew', 'edition', (record, context) => {
      const { document_new_document: files = [], document_new_person: owner } = record;
      const accountId = accountIdOfHeader(record.document_new_account?.account_account, context);
      // Looked up within this account, so somebody else's patient is refused before anything is
      // claimed.
      const personId = owner === undefined ? null : placeOf(owner, context, accountId).person_id;
      // The condition on a null account makes the claim work once. A second try, or an unknown
      // location, changes no row and leads to the refusal below.
      const claim = context.db.prepare(
        'UPDATE uploads SET account_id = ?, person_id = ? WHERE document_location = ? AND account_id IS NULL',
      );
      const isClaimed = (file: DocumentRow) => claim.run(accountId, personId, file.document_location).changes > 0;
      if (files.length === 0 || !files.every(isClaimed))
        throw new Refusal(404, 'There is no such upload, or it has been recorded already.');
    }),
  ],
};
