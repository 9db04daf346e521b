/*
 * Builds a scheme's two switches for showing totals, in the order of the scripting and financials
 * headings in SchemeScriptZero.
 */
import { switchInput } from '../core/parts';

/**
 * The spoken label includes the scheme name, as the same meaning recurs for every scheme.
 */
const hideOrShow = (id: string, meaning: string) =>
  `<span>${switchInput(id, ['H', 'S'], { 'aria-label': `%tmp_medical_scheme_name%: ${meaning}`, title: meaning })}</span>`;

export const ScriptZero = {
  form:
    hideOrShow('script_zero_display', '%stringz_scriptzero_showtotalswhilescripting%') +
    hideOrShow('script_zero_calculate', '%stringz_scriptzero_showtotalsfromfinancials%'),
};
