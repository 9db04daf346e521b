import { type Data, declarations } from '../../src/models';
import { BillNew } from '../../src/models/bills/records';
import { revive } from '../../src/models/revive';
import { accountIdOf, accountIdOfHeader, placeOf } from '../accounts/accounts';
import { linkDraft } from '../calendar/billLinks';
import { demand, type Requirement } from '../frame/access';
import { isDay } from '../frame/checks';
import { day, timestamp } from '../frame/clock';
import { fromRow, insert } from '../frame/database';
import { type Caller, type Feature, onGet, onPost } from '../frame/feature';
import { Refusal } from '../frame/http';
import { type Clerk, clerkOf, newUuid } from '../ledger/documents';
import { doctorIdOf, locationIdOf } from '../practice/places';

const RIGHTS = {
  bill: { save: ['Claim', 'ADD'], read: 'edition' },
  pay: { save: ['Payment', 'ADD'], read: ['PaymentLog', 'VIEW'] },
  script: { save: ['AccountScript', 'VIEW'], read: ['AccountScript', 'VIEW'] },
} as const satisfies Record<string, Record<string, Requirement>>;

export type DraftType = keyof typeof RIGHTS;

const isDraftType = (type = ''): type is DraftType => Object.hasOwn(RIGHTS, type);

/** A draft names its account as that is called now: the reference of its day may be another account's. */
const ACTIVE_DRAFT = `SELECT drafts.*, json_replace(cache_blob, '$.bill_new_account.account_uuid', account_uuid,
    '$.pay_new_account.account_uuid', account_uuid) AS cache_blob
  FROM drafts LEFT JOIN accounts USING (account_id) WHERE cache_uuid = ? AND drafts.practice_id = ? AND cache_active`;

/** Bills, payments and prescriptions that were saved for later. A draft is never changed, only retired. */
export const drafts: Feature = {
  tables: [
    // The blob is the record in capture as it was posted, as JSON: all its values are texts. The date is a bill's date
    // of service, else the day of saving.
    `CREATE TABLE drafts (
      cache_id INTEGER PRIMARY KEY,
      cache_uuid TEXT NOT NULL UNIQUE,
      practice_id INTEGER NOT NULL REFERENCES practices,
      account_id INTEGER REFERENCES accounts,
      person_id INTEGER REFERENCES persons,
      pos_id INTEGER REFERENCES locations,
      practice_contact_id INTEGER REFERENCES doctor_contacts,
      cache_type TEXT NOT NULL CHECK (cache_type IN ('bill', 'pay', 'script')),
      cache_blob TEXT NOT NULL CHECK (json_valid(cache_blob)),
      cache_date TEXT NOT NULL,
      cache_timestamp TEXT NOT NULL,
      cache_active INTEGER NOT NULL DEFAULT 1
    ) STRICT;
    CREATE INDEX drafts_by_type ON drafts (practice_id, cache_type, cache_active)`,
  ],
  handlers: [
    onPost('CacheNew', 'edition', (draft, context) => {
      const type = draft.cache_new_type;
      if (!type || !isDraftType(type)) throw new Refusal(422, 'A draft is a "bill", a "pay" or a "script".');
      demand(context.user, RIGHTS[type].save);
      saveDraft(clerkOf(context), type, draft);
    }),

    // No privilege: whoever submits a draft retires it, perhaps after the submission has done so already.
    onPost('CacheEdit', 'edition', ({ cache_edit_uuid, cache_edit_active }, context) => {
      if (cache_edit_active !== false) throw new Refusal(422, 'A draft can only be retired.');
      retireDraft(context, cache_edit_uuid);
    }),

    onGet('Cache', 'edition', ({ cache_uuid }, { db, practiceId, user }) => {
      const row = db.prepare<unknown[], { cache_type: DraftType }>(ACTIVE_DRAFT).get(cache_uuid, practiceId);
      if (!row) return [];
      demand(user, RIGHTS[row.cache_type].read);
      return [fromRow(declarations.Cache, row)];
    }),
  ],
};

export function saveDraft(clerk: Clerk, type: DraftType, draft: Data<'CacheNew'>): void {
  const { cache_new_blob: blob, cache_new_account_uuid: reference } = draft;
  if (!blob) throw new Refusal(422, 'A draft cannot be empty.');
  // The wizard sends nothing beside its bill, which may be unfinished in any way.
  const bill = type === 'bill' ? revive(BillNew, blob, { unreadable: () => undefined }) : {};
  const { bill_meta_dos = '', bill_meta_pos_id, bill_meta_att_doc: doctor } = bill.bill_new_bill_meta ?? {};
  const patient = bill.bill_new_account_dependent ?? bill.bill_new_medical_dependent;
  const personId = draft.cache_new_person_id ?? patient?.person_id;
  const byReference = () => (reference ? accountIdOf(reference, clerk) : undefined);
  const account_id = bill.bill_new_account ? accountIdOfHeader(bill.bill_new_account, clerk) : byReference();
  const doctorId = draft.cache_new_practice_contact_id ?? (typeof doctor === 'object' ? doctor.practice_id : undefined);

  const person_id = personId ? placeOf(personId, clerk, account_id).person_id : undefined;
  const draftId = insert(clerk.db, 'drafts', {
    cache_uuid: newUuid(),
    practice_id: clerk.practiceId,
    account_id,
    person_id,
    pos_id: locationIdOf(clerk, draft.cache_new_location_id ?? bill_meta_pos_id),
    practice_contact_id: doctorIdOf(clerk, doctorId),
    cache_type: type,
    cache_blob: JSON.stringify(blob),
    cache_date: isDay(bill_meta_dos) ? bill_meta_dos : day(clerk.at),
    cache_timestamp: timestamp(clerk.at),
  });
  linkDraft(clerk.db, bill, person_id, draftId);
}

/** For a draft that is submitted. Another desk may have done so since it was read, or have discarded it. */
export function submitDraft(caller: Caller, uuid: string | undefined, type: DraftType): void {
  if (!retireDraft(caller, uuid, type)) {
    throw new Refusal(409, 'This draft has been submitted or discarded already. Look for it before you send another.');
  }
}

/** Whether the practice had such a draft that was still active. */
function retireDraft({ db, practiceId }: Caller, uuid: string | undefined, type?: DraftType): boolean {
  const sql = `UPDATE drafts SET cache_active = 0
    WHERE cache_uuid = ? AND practice_id = ? AND cache_type = coalesce(?, cache_type) AND cache_active`;
  return db.prepare(sql).run(uuid, practiceId, type).changes > 0;
}
