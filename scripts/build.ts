import { readFile, rm, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import * as esbuild from 'esbuild';
import * as rolldown from 'rolldown';
import type { Settings } from '../src/config';
import { phoneIcons, screenPictures } from './artwork';
import { licences } from './licences';
import { writePictures } from './pictures';
import { fromRoot } from './root';
import { clientSettings } from './settings';

const sheets = ['build', 'build.port', 'build.small', 'build.print', 'build.large'];

/** Bundles a file of the client with all that it imports. */
export const bundle = (input: string, settings: Settings, output: rolldown.OutputOptions) =>
  rolldown.build({
    input,
    cwd: fromRoot(),
    transform: { target: 'es2022', define: { BUILD_SETTINGS: JSON.stringify(settings) } },
    optimization: { inlineConst: { mode: 'all' } },
    // Annotations are for the bundler alone.
    output: { format: 'iife', minify: true, comments: { annotation: false }, ...output },
    write: Boolean(output.file),
  });

/** The chart library is a script of its own, so that only those who open a chart wait for it. */
const scripts = { build: 'src/main.ts', charts: 'src/controllers/clinical/chartScript.ts' };

const writeScripts = (folder: string, settings: Settings) =>
  Promise.all(
    Object.entries(scripts).map(([name, input]) =>
      bundle(input, settings, { file: join(folder, `${name}.min.js`), sourcemap: true }),
    ),
  );

const writeSheets = (folder: string) =>
  esbuild.build({
    absWorkingDir: fromRoot(),
    entryPoints: sheets.map((name) => ({ in: `src/styles/${name}.css`, out: `${name}.min` })),
    outdir: folder,
    bundle: true,
    minify: true,
    loader: { '.woff2': 'file' },
    // Leads to the font from the sheet's own folder, and also from a print window that has the sheet inlined.
    publicPath: '../../bin/build',
  });

/** A relative address is the page's own origin, which the policy allows anyway. */
const origins = (...addresses: string[]) =>
  addresses.filter((address) => URL.canParse(address)).map((address) => new URL(address).origin);

function securityPolicy({ REST_SERVER_LOCATION: rest, FILE_SERVER_LOCATION: files }: Settings): string {
  return [
    ["default-src 'self'"],
    ["script-src 'self'"],
    ["style-src 'self' 'unsafe-inline'"],
    ["img-src 'self' data:", ...origins(files)],
    ["connect-src 'self'", ...origins(rest, files)],
    ["object-src 'none'"],
    ["base-uri 'self'"],
    ["form-action 'none'"],
  ]
    .map((directive) => directive.join(' '))
    .join('; ');
}

const escapeHtml = (text: string) => text.replace(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`);

const preloaded = (file: string) => `<img src="./bin/images/${file}" alt="" fetchpriority="low">`;

/** The page, with a deployment's settings written in. */
export async function page(settings: Settings): Promise<string> {
  const parts: Record<string, string> = {
    'security-policy': escapeHtml(securityPolicy(settings)),
    'support-email': escapeHtml(settings.SUPPORT_EMAIL),
    pictures: screenPictures.map(({ file }) => preloaded(file)).join(''),
  };
  const template = await readFile(fromRoot('src/index.html'), 'utf8');
  return template.replace(/%([a-z-]+)%/g, (placeholder, name) => parts[name] ?? placeholder);
}

const manifest = {
  name: 'App',
  start_url: '.',
  display: 'standalone',
  icons: phoneIcons.map(({ file, width }) => ({
    src: `bin/images/${file}`,
    sizes: `${width}x${width}`,
    type: 'image/png',
  })),
};

/** Writes the whole client into the folder, ready for any web server. */
export async function build(outDir: string, settings: Settings): Promise<void> {
  const bin = join(outDir, 'bin');
  await rm(bin, { recursive: true, force: true });
  await Promise.all([
    writeScripts(join(bin, 'build'), settings),
    writeSheets(join(bin, 'build')),
    writePictures(join(bin, 'images')),
  ]);
  await writeFile(join(outDir, 'manifest.json'), JSON.stringify(manifest, null, 2));
  await writeFile(join(outDir, 'licences.txt'), licences());
  await writeFile(join(outDir, 'index.html'), await page(settings));
}

if (process.argv[1] === import.meta.filename) {
  await build(fromRoot('dist'), clientSettings());
  console.log('The client is in dist/.');
}
