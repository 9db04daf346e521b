import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { build } from '../scripts/build';
import { clientSettings } from '../scripts/settings';

/** Builds the client once for the run, with the default settings, in a folder of the run's own. */
export default async function setup(): Promise<() => Promise<void>> {
  const folder = await mkdtemp(join(tmpdir(), 'orbenta-client-'));
  const remove = () => rm(folder, { recursive: true, force: true });
  try {
    await build(folder, clientSettings({}));
  } catch (error) {
    await remove();
    throw error;
  }
  process.env.E2E_CLIENT_DIR = folder;
  return remove;
}
