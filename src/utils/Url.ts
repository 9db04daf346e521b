/** The address of a file that the server made, from the path under which the server keeps it. */
export function sortLink(base: string | null | undefined, path: string): string {
  return `${base ?? ''}${path.replace('./public/', '')}`;
}

/** In a window of its own, which gets no hold on this one. */
export function openApart(address: string | undefined): void {
  window.open(address, '_blank', 'noopener');
}
