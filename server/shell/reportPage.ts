import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { contentTypeOf, readStatic } from '../frame/staticFiles';

/** A report's markup needs them for its tables, and to hide what the screen hid. */
const STYLE_SHEETS = ['bin/build/build.min.css', 'bin/build/build.print.min.css'];
/** The markup is the caller's: opened by its reader, it must run nothing and fetch nothing. */
const POLICY = "default-src 'none'; style-src 'unsafe-inline'; img-src data:; form-action 'none'";

/** The report as a page that stands on its own, and looks as it does on paper. */
export function reportPage(markup: string, staticDir: string, landscape = false): string {
  const styles = STYLE_SHEETS.map((sheet) => readFileSync(join(staticDir, sheet), 'utf8'));
  return `<!doctype html>
<html lang="en-ZA">
<head>
<meta charset="utf-8">
<meta http-equiv="Content-Security-Policy" content="${POLICY}">
<title>Orbenta</title>
<style>
${styles.join('\n')}
@page { size: A4 ${landscape ? 'landscape' : 'portrait'}; }
@media screen { body { width: ${landscape ? 297 : 210}mm; margin: auto; padding: 10mm; } }
</style>
</head>
<body>${embedPictures(markup, staticDir)}</body>
</html>`;
}

/** Only our own pictures, named by a plain relative address. */
function embedPictures(markup: string, staticDir: string): string {
  return markup.replace(/(<img\b[^<>]*?\ssrc=")(?:\.\/)?([\w./-]+)"/g, (tag, start: string, path: string) => {
    const type = contentTypeOf(path);
    const picture = type.startsWith('image/') && readStatic(staticDir, path);
    return picture ? `${start}data:${type};base64,${picture.toString('base64')}"` : tag;
  });
}
