/** The procedure codes that are treated apart: visits, those that take no modifier, and those that need teeth. */
import { type Feature, onGet } from '../frame/feature';

/** At the rooms, in hospital and by telephone. The last two are a dentist's examinations. */
export const CONSULTATION_CODES = ['0130', '0173', '0174', '0175', '0190', '0191', '0192', '0193', '8101', '8104'];

const MODIFIERS = ['0004', '0005', '0008', '0009', '0011', '0018', '0019', '0036', '1211'];
const ADD_ONS = ['0145'];
export const EXCLUDED_CODES = [...MODIFIERS, ...ADD_ONS, ...CONSULTATION_CODES];

const EXTRACTIONS = ['8201', '8202', '8213', '8214', '8937', '8941', '8943', '8945'];
const FILLINGS = [
  '8165',
  '8341',
  '8342',
  '8343',
  '8344',
  '8351',
  '8352',
  '8353',
  '8354',
  '8367',
  '8368',
  '8369',
  '8370',
];

export const specialCodes: Feature = {
  handlers: [
    onGet('ModifierExclusion', 'edition', () =>
      EXCLUDED_CODES.map((code) => ({
        modifier_exclusion_code: code,
        modifier_exclusion_is_modifier: MODIFIERS.includes(code),
      })),
    ),
    onGet('DentalInclusion', 'edition', () =>
      [...EXTRACTIONS, ...FILLINGS].map((code) => ({ dental_inclusion_code: code })),
    ),
  ],
};
