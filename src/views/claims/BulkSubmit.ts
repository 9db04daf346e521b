/*
 * Sets up the shared bulk run for submitting, under its own title.
 */
import { bulkRun } from './bulkRun';

export const BulkSubmit = bulkRun('BulkSubmit', '%stringz_bulksubmit_bulksubmit%');
