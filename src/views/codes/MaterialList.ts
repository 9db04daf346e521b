import { codeLayouts, codeRow, price } from './codeRows';

const material = {
  prefix: 'material',
  code: '%tmp_material_code%',
  name: '%material_name%',
  detail: '<small>%material_description%</small>',
};

const retail = price('%stringz_codelist_retail%', '%tmp_material_retail%');

export const MaterialList = {
  // A material without a retail price is billed at its cost, so both show.
  ...codeLayouts({ ...material, figures: [price('%stringz_codelist_cost%', '%tmp_material_cost%'), retail] }),
  listItemTableResultSep: codeRow({
    ...material,
    figures: [price('%stringz_codelist_sep%', '%tmp_material_cost%'), retail],
  }),
};
