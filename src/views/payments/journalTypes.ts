import { type Attributes, option, select } from '../core/parts';

const TYPES = ['baddebt', 'discount', 'correction', 'other'].map((type) => option(`%stringz_journaltype_${type}%`));

/** An option's value is its text, which is how a journal carries its type. */
export const journalTypeSelect = (extra?: Attributes, prompt?: string) =>
  select('journal_type_description', TYPES.join(''), extra, prompt);
