/** A server in a process of its own, for a test that kills it. */
import { startServer } from '../server';
import { serverSettings } from '../settings';

const { url } = await startServer(serverSettings({ DATA_DIR: process.argv[2], PORT: '0' }));
process.send?.(url);
process.on('disconnect', () => process.exit());
