/*
 * Describes a procedure as a code family with one price column.
 */
import { codeLayouts, price } from './codeRows';

export const ProcedureList = codeLayouts({
  prefix: 'procedure',
  code: '%procedure_code%',
  name: '%procedure_name%',
  figures: [price('%stringz_codelist_price%', '%tmp_procedure_cost%')],
});
