/** A test run seeds one database, and each test starts from a copy of it. */
import { cpSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { day } from '../frame/clock';
import { openDatabase } from '../frame/database';
import { allFeatures } from '../server';
import { serverSettings } from '../settings';

/** For a run's global set-up, whose workers inherit the environment. Gives the function that clears up. */
export default function seedOnce(): () => void {
  const dataDir = mkdtempSync(join(tmpdir(), 'orbenta-seeded-'));
  const remove = () => rmSync(dataDir, { recursive: true, force: true });
  process.env.SEEDED_ON = day();
  try {
    openDatabase({ ...serverSettings({}), dataDir }, allFeatures).close();
  } catch (error) {
    remove();
    throw error;
  }
  process.env.SEEDED_DIR = dataDir;
  return remove;
}

/** Fills an empty data folder. The seeds count back from today, so after midnight the server is left to seed it anew. */
export function copySeeded(dataDir: string): string {
  const { SEEDED_DIR, SEEDED_ON } = process.env;
  if (SEEDED_DIR && SEEDED_ON === day()) cpSync(SEEDED_DIR, dataDir, { recursive: true });
  return dataDir;
}
