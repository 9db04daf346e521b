/** Reads back the PDF that Chromium makes of a page. It knows only as much of the format as Chromium writes. */
import { inflateSync } from 'node:zlib';
import type { Page } from '@playwright/test';

export interface Sheet {
  /** In the order of drawing, without white space: a PDF need not hold any. */
  text: string;
  pictures: number;
}

const matches = (text: string, pattern: RegExp) => [...text.matchAll(pattern)];
const hex = (digits = '') => Number.parseInt(digits, 16);

function streamOf(object: string): string {
  const packed = object.slice(object.indexOf('stream\n') + 'stream\n'.length, object.lastIndexOf('\nendstream'));
  return inflateSync(Buffer.from(packed, 'latin1')).toString('latin1');
}

/** From a font's table: what each of its codes reads as. */
function charactersOf(table: string): Map<number, string> {
  const characters = new Map<number, string>();
  for (const [, first, last = first, unicode = ''] of matches(table, /^<(\w+)> (?:<(\w+)> )?<(\w+)>$/gm)) {
    const units = matches(unicode, /.{4}/g).map(([unit]) => hex(unit));
    for (let code = hex(first); code <= hex(last); code++) {
      characters.set(code, String.fromCharCode(...units.map((unit) => unit + code - hex(first))));
    }
  }
  return characters;
}

/** Prints the page on A4 with the browser's usual margins. */
export async function printToSheets(page: Page): Promise<Sheet[]> {
  const margin = { top: '1cm', right: '1cm', bottom: '1cm', left: '1cm' };
  const file = (await page.pdf({ format: 'A4', margin })).toString('latin1');
  const objects = new Map(matches(file, /^(\d+) 0 obj\n(.*?)\nendobj$/gms).map(([, id, body]) => [id, body]));
  const linked = (object: string, name: string) => objects.get(object.match(`/${name} (\\d+) 0 R`)?.[1]) ?? '';

  function read(sheet: string): Sheet {
    let text = '';
    for (const run of streamOf(linked(sheet, 'Contents'))
      .split(/^\/(?=F\d+ \S+ Tf$)/m)
      .slice(1)) {
      const font = linked(sheet, run.slice(0, run.indexOf(' ')));
      const characters = charactersOf(streamOf(linked(font, 'ToUnicode')));
      const codes = matches(run, /<(\w+)> Tj/g).map(([, digits]) => digits);
      for (const [code] of matches(codes.join(''), font.includes('/Type3') ? /../g : /..../g)) {
        text += characters.get(hex(code)) ?? '';
      }
    }
    const pictures = matches(sheet, /\/(X\d+) /g).filter(([, name = '']) => linked(sheet, name).includes('/Image'));
    return { text: text.replace(/\s/g, ''), pictures: pictures.length };
  }

  return [...objects.values()].flatMap((object = '') => (/^<<\/Type \/Page\b/.test(object) ? read(object) : []));
}
