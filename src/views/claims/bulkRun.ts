/*
 * Supplies the screen of a bulk submit or resubmit while it runs, its rows, and the dialog that
 * closes it. The sent and failed rows share their first five columns and differ in the status
 * cell. The failed section and the controls start hidden.
 */
import { outcome } from '../core/dialogs';
import { type Column, goBackButton, headingRow, type Operation, row } from '../core/parts';

const columns: Column[] = [
  { label: '%stringz_bill_dos%', value: '%tmp_bill_meta_dos%', kind: 'date' },
  { label: '%stringz_bill_billref%', value: '%tmp_ref%', kind: 'code' },
  { label: '%stringz_bill_accountref%', value: '%tmp_account_uuid%' },
  { label: '%stringz_patient_patient%', value: '%tmp_person%', kind: 'main' },
  { label: '%stringz_responseitems_icd%', value: '%tmp_diagnosis%' },
];
/**
 * Both variants keep this label, so the one heading row fits sent and failed lines alike. Sent
 * rows leave the cell empty under the class `output`; failed rows fill in an outcome and its
 * colour.
 */
const status = { label: '%stringz_app_status%', value: '' };
const columnsSent: Column[] = [...columns, { ...status, class: 'output' }];
const columnsFailed: Column[] = [...columns, { ...status, value: '%tmp_outcome%', class: '%tmp_outcome_colour%' }];

export function bulkRun(name: 'BulkSubmit' | 'BulkResubmit', heading: string) {
  // Ids use the lower-case name while the handler keeps its case: `BulkSubmit` gives
  // `bulksubmit-output` but `BulkSubmit.handleGoBack`.
  const id = name.toLowerCase();
  return {
    contentSubmitting: `
      <div class="bulk-run stack wide">
        <h2>${heading}</h2>
        <div id="${id}-output" aria-live="polite"></div>
        <section id="${id}-failed" class="stack display-none">
          <h3>%stringz_requiresattention_title% : <span></span></h3>
          <div></div>
        </section>
        <div id="${id}-controls" class="controls display-none">${goBackButton(`${name}.handleGoBack`)}</div>
      </div>`,
    listHeadings: headingRow(columnsSent),
    listItem: row(columnsSent),
    listItemFailed: row(columnsFailed),
  };
}

/** The dialog after a run. Not "submitted": the server may have refused some. */
export const bulkClosing = (heading: string, goBack: Operation): string =>
  outcome(heading, '%stringz_bulk_senttoserver% : %total%', goBack);
