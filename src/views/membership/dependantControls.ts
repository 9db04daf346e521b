/** The controls of a person's cover, in the input blocks and in the tables alike. */
import { type Attributes, option, select, switchInput } from '../core/parts';

export const CODE_LABEL = '%stringz_medical_scheme_dependent_code%';
export const MAIN_LABEL = '%stringz_medical_scheme_dependent_ismainmember%';

const codes = Array.from({ length: 100 }, (_, code) => option(String(code).padStart(2, '0'))).join('');

export const codeSelect = (extra?: Attributes): string => select('medical_scheme_dependent_code', codes, extra);

export const yesNoSwitch = (id: string, extra: Attributes): string =>
  switchInput(id, ['%stringz_report_no%', '%stringz_report_yes%'], extra);
