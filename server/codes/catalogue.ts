/** What the code catalogues share: how a table is filled from its data file, and how it is searched. */
import { readFileSync } from 'node:fs';
import { type Database, insert } from '../frame/database';
import { readPage } from '../frame/paging';

/** Every catalogue's table has these, filled by `addCode`. Each word in them stands between blanks. */
export const SEARCH_COLUMNS = 'search_code TEXT NOT NULL, search_text TEXT NOT NULL';

/** The rows of a file in `seed/codes`, split at bars. Each begins with the values of the [heading] above it. */
export function readCodes(file: string): string[][] {
  const lines = readFileSync(new URL(`../seed/codes/${file}.txt`, import.meta.url), 'utf8').split(/\r?\n/);
  const rows: string[][] = [];
  let heading: string[] = [];
  for (const line of lines) {
    if (line.startsWith('[')) heading = line.slice(1, -1).split('|');
    else if (line && !line.startsWith('#')) rows.push([...heading, ...line.split('|')]);
  }
  return rows;
}

/** Adds a row that is found by its code, with or without the dot, and by the words of its text. */
export function addCode(
  db: Database,
  table: string,
  { code = '', text = '' }: { code?: string; text?: string },
  row: Parameters<typeof insert>[2],
): void {
  const searchable = (words: string) => ` ${wordsOf(words).join(' ')} `;
  insert(db, table, {
    ...row,
    search_code: searchable(`${code} ${code.replace('.', '')}`),
    search_text: searchable(text),
  });
}

/** Evens out what people type differently: "Ménière's" and "meniere", "X-ray" and "xray", "500 mg" and "500MG". */
function wordsOf(text: string): string[] {
  const even = text
    .toLowerCase()
    .normalize('NFD')
    .replace(/\p{M}|-|['’]s?/gu, '')
    .replace(/(?<=\d) (?=(mcg|mg|g|ml|mm)\b)/g, '');
  return even.match(/[^\s,;:()[\]]+/g) ?? [];
}

/**
 * How well a row fits one typed word, from 0 for its very code; null when it does not. A word without a digit is no
 * code, so "vitamin D" does not ask for chapter D. `instr` knows no wildcards.
 */
const FIT = `CASE
  WHEN instr(search_code, ' ' || word.value || ' ') THEN 0
  WHEN instr(search_code, ' ' || word.value) AND word.value GLOB '*[0-9]*' THEN 1
  WHEN instr(search_text, ' ' || word.value) = 1 THEN 2
  WHEN instr(search_text, ' ' || word.value || ' ') THEN 3
  WHEN instr(search_text, ' ' || word.value) THEN 4
  WHEN instr(search_text, word.value) THEN 5
END`;

export interface CodeQuery {
  /** The live search boxes send whatever is typed as the code, so all three are searched alike. */
  criteria?: string;
  code?: string;
  description?: string;
  offset?: number;
  /** Only for a table that holds several tariffs. */
  tariff?: string;
}

/** A query carries null as the word. */
export function unlessNull(text: string | undefined): string | undefined {
  return text === 'null' ? undefined : text;
}

/** One page of the rows that fit every typed word: the best fit first, and equals in the order of their file. */
export function searchCodes<Row>(db: Database, table: string, query: CodeQuery): Row[] {
  const { criteria, code, description, offset, tariff } = query;
  const words = JSON.stringify([...new Set(wordsOf([criteria, code, unlessNull(description)].join(' ')))]);
  const sql = `SELECT * FROM ${table}
    WHERE NOT EXISTS (SELECT 1 FROM json_each(:words) AS word WHERE ${FIT} IS NULL)
      ${tariff ? 'AND tariff = :tariff' : ''}
    ORDER BY (SELECT sum(${FIT}) FROM json_each(:words) AS word), rowid`;
  return readPage<Row>(db, sql, offset, { words, tariff });
}
