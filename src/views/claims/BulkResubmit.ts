/*
 * Sets up the shared bulk run for resubmitting, under its own title.
 */
import { bulkRun } from './bulkRun';

export const BulkResubmit = bulkRun('BulkResubmit', '%stringz_bulkresubmit_bulkresubmit%');
