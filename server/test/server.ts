import { mkdtempSync, rmSync } from 'node:fs';
import { connect } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { text } from 'node:stream/consumers';
import { onTestFinished } from 'vitest';
import type { Feature } from '../frame/feature';
import type { DemoRole } from '../seed/logins';
import { startServer } from '../server';
import { type ServerSettings, serverSettings } from '../settings';
import { TestClient } from './client';
import { copySeeded } from './seeded';

/** A folder that is removed when the test ends. */
export function tempFolder(): string {
  const folder = mkdtempSync(join(tmpdir(), 'orbenta-'));
  onTestFinished(() => rmSync(folder, { recursive: true, force: true }));
  return folder;
}

/** A freshly seeded server of the running test's own, closed when the test ends. */
export async function startTestServer(overrides: Partial<ServerSettings> = {}, features?: Feature[]) {
  // The password is part of the seeds.
  const dataDir = overrides.dataDir ?? (overrides.demoPassword ? tempFolder() : copySeeded(tempFolder()));
  const settings = { ...serverSettings({}), port: 0, ...overrides, dataDir };
  const server = await startServer(settings, features);
  onTestFinished(() => (server.db.open ? server.close() : undefined));
  const visitor = () => new TestClient(server.url);

  return {
    ...server,
    settings,
    /** A browser that is not logged in. */
    visitor,
    /** A browser that is logged in. */
    async as(role: DemoRole): Promise<TestClient> {
      const client = visitor();
      await client.login(role, settings.demoPassword);
      return client;
    },
    /** Sends what `fetch` would refuse or tidy up, and gives the whole answer. */
    raw(request: string): Promise<string> {
      const { hostname, port } = new URL(server.url);
      const socket = connect(Number(port), hostname);
      socket.write(request);
      return text(socket);
    },
  };
}
