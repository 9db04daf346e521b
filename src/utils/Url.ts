/** The address of a file that the server made, from the path under which the server keeps it. */
export function sortLink(base: string | null | undefined, path: string): string {
  return `${base ?? ''}${path.replace('./public/', '')}`;
}
