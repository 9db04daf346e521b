import { readdirSync, readFileSync } from 'node:fs';
import { fromRoot } from './root';

const read = (...path: string[]) => readFileSync(fromRoot(...path), 'utf8');

function readPackage(folder: string) {
  const { name, version, author, license } = JSON.parse(read(folder, 'package.json'));
  const file = readdirSync(fromRoot(folder)).find((entry) => /^licen[cs]e/i.test(entry));
  return { title: `${name} ${version}`, author, license, text: file && read(folder, file).trim() };
}

/** The licences of the packages that are built into the client. They ask to go with it. */
export function licences(): string {
  const { packages } = JSON.parse(read('package-lock.json'));
  const builtIn = Object.keys(packages).filter((folder) => folder && !packages[folder].dev);
  const all = builtIn.map(readPackage);
  /** One that brings no text names its author, and a licence whose terms another brings. */
  const composed = ({ author, license }: (typeof all)[number]) => {
    const terms = all.find((other) => other.text && other.license === license)?.text?.match(/Permission.*/s)?.[0];
    return `${license}\n\nCopyright (c) ${author}\n\n${terms}`;
  };
  return all.map((one) => `${one.title}\n\n${one.text ?? composed(one)}\n`).join(`\n${'-'.repeat(80)}\n\n`);
}
