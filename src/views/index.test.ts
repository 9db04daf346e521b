/** Templates name texts, and joined or filled-in operations, where the compiler cannot see a slip. */
import { readdirSync, readFileSync } from 'node:fs';
import { basename } from 'node:path';
import { expect, test } from 'vitest';
import { controllers } from '../controllers';
import { appDef } from '../controllers/shell/app-def';
import { findOperation, utils } from '../utils';
import { views } from '.';

/**
 * Each view object contributes its strings to one long text, so a single pattern can search them
 * all.
 */
const templates = Object.values(views).flatMap(Object.values).join();

/**
 * The path is relative to the working directory, so the tests must run from the folder that holds
 * `src`.
 */
const sources = readdirSync('src', { recursive: true, encoding: 'utf8' })
  .filter((file) => file.endsWith('.ts') && !file.endsWith('.test.ts'))
  .map((file) => readFileSync(`src/${file}`, 'utf8'))
  .join();

// Operations come from two places: the controls' attributes in finished templates, and quoted
// literals in the sources. A placeholder such as `%tmp_function%` has no dot, so it is passed
// over.
test('every operation that a control names exists', () => {
  const named = [
    ...templates.matchAll(/data-(?:click|change|input|submit|focus|blur)="(\w+)\.(\w+)"/g),
    ...sources.matchAll(/'([A-Z]\w+)\.(handle\w+)'/g),
  ];
  // Without this, a pattern that matched nothing would let the next check pass on an empty list.
  expect(named.length).toBeGreaterThan(0);
  expect(named.filter(([, name, operation = '']) => !findOperation(name, operation)).map(([text]) => text)).toEqual([]);
});

// Keys put together in code, such as `%stringz_financialmovementadd_shift${side}%`, match only in
// the templates, where the name is complete.
test('every key that is named has a text', () => {
  const keys = new Set([templates, sources, JSON.stringify(appDef)].join().match(/%stringz?_\w+%/g));
  expect(keys.size).toBeGreaterThan(0);
  expect([...keys].filter((key) => utils.stringz.get(key) === undefined)).toEqual([]);
});

// It checks one direction only: a helper file without a registry entry does not fail.
test.each([
  ['controllers', controllers],
  ['views', views],
])('each of the %s has a file of its own name', (folder, registry) => {
  const files = readdirSync(`src/${folder}`, { recursive: true, encoding: 'utf8' }).map((file) =>
    basename(file, '.ts'),
  );
  expect(Object.keys(registry).filter((name) => !files.includes(name))).toEqual([]);
});

// The pattern relies on `switchInput` writing the track directly after its input. Labels are
// compared as bound texts, not as keys.
test('a switch between two things says which of them "on" means', () => {
  const switches = [...templates.matchAll(/<input([^>]*role="switch"[^>]*)><span[^>]* data-on="([^"]*)"/g)];
  const between = switches.filter(([, , on = '']) => !['Y', 'S', '+', '%stringz_report_yes%'].includes(on));
  expect(between.length).toBeGreaterThan(0);
  const vague = between.filter(([, input = '', on = '']) => {
    const name = /aria-label="([^"]*)"/.exec(input)?.[1] ?? '';
    return !utils.stringz.bindStringsToUi(name).endsWith(utils.stringz.bindStringsToUi(on));
  });
  expect(vague.map(([text]) => text)).toEqual([]);
});

// `data-on=` passes, because the pattern wants white space directly before `on`.
test('no template holds script', () => {
  expect(templates).not.toMatch(/<script|\son\w+=|javascript:/i);
});
