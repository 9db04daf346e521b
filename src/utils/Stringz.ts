import { stringzEn } from './stringz-en';

const KEY = /%string[sz]?_\w+%/g;
/** "EFT" is among them because a payment's method is posted as its option reads. */
const ACRONYMS = new Set(['id', 'dos', 'bmi', 'era', 'sep', 'wca', 'sms', 'edi', 'eft', 'icd10']);

const storedTexts = new Map(
  stringzEn.map((entry) => [entry.stringz_key, entry.stringz_qov_content || entry.stringz_content]),
);

/** Filled as texts are first drawn, so that the login does not wait for the whole table. */
const boundTexts = new Map<string, string>();

function bound(key: string): string {
  const stored = storedTexts.get(key);
  if (stored === undefined) return key;
  const text = defuseMarkup(titleCase(stored));
  boundTexts.set(key, text);
  return text;
}

/** The text as stored. The key is given whole, percent signs included. */
export function get(key: string): string | undefined {
  return storedTexts.get(key);
}

/** `get`, for where a text is needed whatever the key. */
export const wording = (key: string): string => get(key) ?? '';

/** Replaces every key by its title-cased text. A key that the table lacks stays as it is. */
export function bindStringsToUi(markup: string): string {
  return markup.replace(KEY, (key) => boundTexts.get(key) ?? bound(key));
}

/** Title-cases a text and hands anything else back. */
export function captalizeFirstLetter<T>(value: T): T extends string ? string : T;
export function captalizeFirstLetter(value: unknown): unknown {
  return typeof value === 'string' ? titleCase(value) : value;
}

function titleCase(text: string): string {
  if (text.includes('xml')) return text;
  return text.toLowerCase().split(' ').map(capitalize).join(' ').trim();
}

function capitalize(word: string): string {
  return ACRONYMS.has(word) ? word.toUpperCase() : word.replace(/^./u, (first) => first.toUpperCase());
}

/**
 * The support contacts are a deployment's to choose and could hold anything. An apostrophe and a lone ampersand mean
 * nothing in markup and stay, so that a bound text also reads right where it is shown as plain text.
 */
function defuseMarkup(text: string): string {
  return text.replace(/[<>"]|&(?=[\w#])/g, (character) => `&#${character.charCodeAt(0)};`);
}
