/*
 * Builds the client, serves it and prints how to log in. The build writes into `options.staticDir`
 * and the server starts from the same options, so the build has to finish first. The server then
 * stays up until a signal closes it.
 */
import { readdirSync } from 'node:fs';
import { basename } from 'node:path';
import { demoLogins } from '../server/seed/logins';
import { startServer } from '../server/server';
import { serverSettings } from '../server/settings';
import { build } from './build';
import { clientSettings } from './settings';

const options = serverSettings();
await build(options.staticDir, clientSettings());

/**
 * Only a port in use gets a friendly message. Any other failure is thrown on with its stack.
 */
const server = await startServer(options).catch((error: NodeJS.ErrnoException) => {
  if (error.code !== 'EADDRINUSE') throw error;
  console.error(`Port ${options.port} is in use. Stop the program that holds it, or choose another with PORT.`);
  return process.exit(1);
});

/**
 * The type asks for a description of every demonstration login, so a new one without a role here
 * does not compile.
 */
const roles: Record<keyof typeof demoLogins, string> = {
  admin: 'practice administrator, all privileges',
  reception: 'reception, some privileges',
  noPrivileges: 'no privileges',
  top: 'sees all practices',
  otherPractice: 'administrator of the dental practice',
};
const logins = Object.entries(demoLogins).map(
  ([role, login]) => `  ${login.padEnd(14)} ${roles[role as keyof typeof roles]}`,
);
// A password that somebody chose stays out of the terminal and its logs.
const isDefault = options.demoPassword === serverSettings({}).demoPassword;

console.log(`
Orbenta is running at ${server.url}

Log in with one of these practice numbers and the password ${isDefault ? `"${options.demoPassword}"` : 'in DEMO_PASSWORD'}:
${logins.join('\n')}

Ctrl+C stops the server. Its data is kept in ${options.dataDir}`);

/**
 * The database in use is recognised by its file name alone, and must stay out of the list of files
 * to delete.
 */
const current = basename(server.db.name);
const others = readdirSync(options.dataDir).filter((file) => file.endsWith('.sqlite') && file !== current);
if (others.length > 0) {
  console.log(`Versions with other tables left theirs there, which you may delete: ${others.join(', ')}`);
}

// `once` removes the handler as it runs, so a second Ctrl+C ends the process at once if closing
// hangs.
for (const signal of ['SIGINT', 'SIGTERM']) process.once(signal, () => server.close());
