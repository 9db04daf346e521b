import { config } from '../config';

/** The address of a file that the server made, from the path under which the server keeps it. */
export function sortLink(base: string | null | undefined, path: string): string {
  return `${base ?? ''}${path.replace('./public/', '')}`;
}

/** In a window of its own, which gets no hold on this one. */
export function openApart(address: string | undefined): void {
  window.open(address, '_blank', 'noopener');
}

/**
 * Opens the file that a server has made of a test in place of acting, and tells whether there is one. The field that
 * names it may hold a flag instead.
 */
export function openTestOutput(path: unknown): boolean {
  const isThere = typeof path === 'string' && !!path.trim();
  if (isThere) openApart(sortLink(config.REST_SERVER_LOCATION, path));
  return isThere;
}
