import { join } from 'node:path';

/** A path inside the project, wherever the command was started. */
export const fromRoot = (...parts: string[]): string => join(import.meta.dirname, '..', ...parts);
