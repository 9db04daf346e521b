/*
 * Publishes prescriptions and reads them back as lists, single records and printed papers.
 * `publish` replaces the posted patient, account, cover and diagnoses with the server's own,
 * stores the result as JSON in one row and returns it with its new ids. The handlers that read
 * work from that JSON, so a later change to a person or scheme leaves a published prescription as
 * it was. `printedOf` renames the stored fields for the paper, and `listedOf` builds on it for the
 * list. Demo prescriptions go through `publish` too.
 */
import type { Data } from '../../src/models';
import type { ScriptRow as ListedScript, PrintedScript } from '../../src/models/clinical/scripts';
import { accountIdOf, accountIdOfHeader, demoPatient, placeOf } from '../accounts/accounts';
import { headerOf } from '../accounts/composites';
import { personOf } from '../accounts/persons';
import { diagnoses } from '../codes/diagnoses';
import { products } from '../codes/products';
import { day, daysAgo, timestamp } from '../frame/clock';
import { type Database, insert } from '../frame/database';
import { type Caller, type Feature, onGet, onPost } from '../frame/feature';
import { Refusal } from '../frame/http';
import { newUuid } from '../ledger/documents';
import { coverOf, memberships } from '../membership/memberships';
import { type DemoScript, demoScripts } from '../seed/clinical';
import { checkedDiagnoses, dayOfService } from './visits';

const MAY_VIEW = ['AccountScript', 'VIEW'] as const;

type Draft = Data<'ScriptNew'>;

interface ScriptRow {
  script_id: number;
  script_uuid: string;
  account_id: number;
  script_timestamp: string;
  script_blob: string;
}

export const scripts: Feature = {
  needs: [memberships, diagnoses, products],
  tables: [
    // The blob is the published draft as JSON, with patient, scheme and diagnoses as the server had them then.
    `CREATE TABLE scripts (
      script_id INTEGER PRIMARY KEY,
      script_uuid TEXT NOT NULL UNIQUE,
      account_id INTEGER NOT NULL REFERENCES accounts,
      script_timestamp TEXT NOT NULL,
      script_blob TEXT NOT NULL CHECK (json_valid(script_blob))
    ) STRICT;
    CREATE INDEX scripts_by_account ON scripts (account_id)`,
  ],
  seed(db) {
    for (const script of demoScripts) addDemoScript(db, script);
  },
  handlers: [
    onPost('ScriptNew', MAY_VIEW, (draft, context) => publish(context, draft, new Date())),

    onGet('ScriptList', MAY_VIEW, (query, context) => {
      // The id decides between equal timestamps, so the one published last still comes first.
      const rows = context.db
        .prepare<[number], ScriptRow>(
          'SELECT * FROM scripts WHERE account_id = ? ORDER BY script_timestamp DESC, script_id DESC',
        )
        .all(accountIdOf(query.script_list_account_uuid, context));
      return { script_list_result: rows.map(listedOf) };
    }),

    onGet('Script', MAY_VIEW, ({ script_uuid }, context) => {
      // The table has no column for `script_active`, so the answer states it as a constant. The
      // uuid can be taken from the query because `rowOf` has matched it.
      const { script_id, script_timestamp, script_blob } = rowOf(script_uuid, context);
      return [{ script_id, script_uuid, script_timestamp, script_blob, script_active: true }];
    }),

    onGet('ReportScript', ['ReportScript', 'VIEW'], (query, context) => ({
      report_script_script: printedOf(rowOf(query.report_script_script_uuid, context)),
    })),
  ],
};

/**
 * The time is a parameter so that the seed can publish in the past. All checks come before the
 * insert, so a refused draft leaves no row.
 */
function publish(caller: Caller, posted: Draft, at: Date): Draft {
  const { db } = caller;
  // The account is settled first because `placeOf` needs it to refuse a patient who belongs to a
  // different one.
  const accountId = accountIdOfHeader(posted.script_new_account, caller);
  const { account_id, person_id } = placeOf(posted.script_new_account_dependent?.person_id, caller, accountId);
  // A missing list of medicines becomes an empty one, so both are refused alike.
  const { script_new_script_meta: header, script_new_medicine: medicines = [] } = posted;
  if (!medicines.length) throw new Refusal(422, 'A prescription needs a medicine.');
  // Of the posted patient only the id has been used; the name and other details come from here.
  const person = personOf(db, person_id);
  const cover = coverOf(db, person_id);
  // The type, the medicines and the header stay as posted, except that the checked date is spread
  // over the header's own and so has to come after it. For a patient without cover, both scheme
  // fields are undefined and are absent from the JSON.
  const draft: Draft = {
    script_new_script_meta: { ...header, script_meta_dos: dayOfService(header?.script_meta_dos) },
    script_new_type: posted.script_new_type,
    script_new_account: headerOf(db, account_id),
    script_new_account_dependent: person,
    script_new_medical_dependent: cover && {
      ...person,
      medical_scheme_dependent_membership_code: cover.medical_scheme_membership_code,
      medical_scheme_dependent_code: cover.medical_scheme_dependent_code,
    },
    script_new_medical_scheme: cover,
    script_new_diagnosis: checkedDiagnoses(db, posted.script_new_diagnosis),
    script_new_medicine: medicines,
  };
  // Made once and used for both the row and the answer, so the two agree.
  const stored = { script_uuid: newUuid(), script_timestamp: timestamp(at) };
  // The JSON is written before the row has an id, so `script_new_id` and `script_new_script` are
  // in the answer but not in the blob.
  const script_id = insert(db, 'scripts', { ...stored, account_id, script_blob: JSON.stringify(draft) });
  return { ...draft, script_new_id: script_id, script_new_script: { ...stored, script_id, script_active: true } };
}

/**
 * A uuid is not enough by itself: the account must belong to the caller's practice and not be
 * removed. Each miss gives the same 404.
 */
function rowOf(uuid: string | undefined, { db, practiceId }: Caller): ScriptRow {
  const row = db
    .prepare<unknown[], ScriptRow>(
      `SELECT scripts.* FROM scripts JOIN accounts USING (account_id)
      WHERE script_uuid = ? AND practice_id = ? AND NOT account_removed`,
    )
    .get(uuid, practiceId);
  if (!row) throw new Refusal(404, 'There is no such prescription.');
  return row;
}

/**
 * The list says `script_meta` and `script_item` where the paper says `script_script_meta` and
 * `script_medicine`. Everything else passes through `rest` under the paper's names.
 */
function listedOf(row: ScriptRow): ListedScript {
  const { script_uuid, script_timestamp } = row;
  const { script_script_meta: script_meta, script_medicine: script_item, ...rest } = printedOf(row);
  return { ...rest, script_uuid, script_timestamp, script_meta, script_item };
}

/** What the draft holds, under its names without "new". */
function printedOf({ script_blob }: ScriptRow): PrintedScript {
  // Stored blobs keep the field names they were written with. If a name in the draft changes,
  // older rows still hold the former one, and the field read here would be undefined for them.
  const draft: Draft = JSON.parse(script_blob);
  return {
    script_script_meta: draft.script_new_script_meta,
    script_account: draft.script_new_account,
    script_account_dependent: draft.script_new_account_dependent,
    script_medical_dependent: draft.script_new_medical_dependent,
    script_medical_scheme: draft.script_new_medical_scheme,
    script_diagnosis: draft.script_new_diagnosis,
    script_medicine: draft.script_new_medicine,
  };
}

/**
 * Gives `publish` little more than ids, codes and medicines, since it looks up the rest. The
 * persons, memberships, medicines and diagnoses must therefore be in place already.
 */
function addDemoScript(db: Database, { patient, age, acute, medicines }: DemoScript): void {
  const { practice_id, account_id, person_id } = demoPatient(db, patient);
  // The two tables are joined by nothing but the two parameters, which pair one medicine with the
  // diagnosis it is prescribed for. If either is unknown, `get` returns undefined, and spreading
  // that adds no fields.
  const itemOf = db.prepare<[string, string], Data<'ScriptItem'>>(
    `SELECT medicine_id AS script_item_id, medicine_code AS script_item_code, medicine_name AS script_item_name,
      medicine_description AS script_item_description, CAST(medicine_volume AS TEXT) AS script_item_qty,
      diagnosis_id AS script_item_diagnosis, 'medicine' AS script_item_type
    FROM medicines, diagnoses WHERE medicine_name = ? AND diagnosis_code = ?`,
  );
  // Several medicines may share a diagnosis. The set keeps each code once, in order of first use:
  // A, B, A gives A, B.
  const codes = new Set(medicines.map(([, code]) => code));
  const draft: Draft = {
    script_new_script_meta: { script_meta_is_acute: acute, script_meta_dos: day(daysAgo(age)) },
    script_new_account: { account_id },
    script_new_account_dependent: { person_id },
    script_new_diagnosis: [...codes].map((diagnosis_code) => ({ diagnosis_code })),
    script_new_medicine: medicines.map(([name, code, script_item_instruction, script_item_duration]) => ({
      ...itemOf.get(name, code),
      script_item_instruction,
      script_item_duration,
    })),
  };
  // The same age sets the date of service and the time of publication, so the two fall on one day.
  publish({ db, practiceId: practice_id }, draft, daysAgo(age));
}
