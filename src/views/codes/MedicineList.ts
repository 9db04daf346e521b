/*
 * Describes a medicine as a code family with volume and price columns.
 */
import type { Column } from '../core/parts';
import { codeLayouts, codeRow, price } from './codeRows';

const medicine = {
  prefix: 'medicine',
  code: '%medicine_code%',
  name: '%medicine_name%',
  detail: '<small>%medicine_description%</small>',
};

const volume: Column = { label: '%stringz_codelist_volume%', value: '%medicine_volume%', kind: 'narrow' };
const retail = price('%stringz_codelist_price%', '%tmp_medicine_retail%', '%tmp_medicine_show_price%');
/**
 * Has the same class placeholder as `retail`, so the two prices are shown or hidden together.
 */
const sep = price('%stringz_codelist_sep%', '%tmp_medicine_cost%', '%tmp_medicine_show_price%');

/**
 * The retail price must stay last in the figures given to `codeLayouts`, since the pick list keeps
 * the last figure and drops the volume.
 */
export const MedicineList = {
  ...codeLayouts({ ...medicine, figures: [volume, retail] }),
  listItemTableResultSep: codeRow({ ...medicine, figures: [volume, sep, retail] }),
};
