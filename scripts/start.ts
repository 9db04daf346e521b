import { OutdatedData } from '../server/frame/database';
import { demoLogins } from '../server/seed/logins';
import { startServer } from '../server/server';
import { serverSettings } from '../server/settings';
import { build } from './build';
import { clientSettings } from './settings';

const options = serverSettings();
await build(options.staticDir, clientSettings());

const server = await startServer(options).catch((error: NodeJS.ErrnoException) => {
  if (error instanceof OutdatedData) console.error(error.message);
  else if (error.code !== 'EADDRINUSE') throw error;
  else console.error(`Port ${options.port} is in use. Stop the program that holds it, or choose another with PORT.`);
  return process.exit(1);
});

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

for (const signal of ['SIGINT', 'SIGTERM']) process.once(signal, () => server.close());
