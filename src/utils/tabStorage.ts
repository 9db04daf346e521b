/** JSON in the tab's session storage. */

/** A damaged entry counts as a missing one. */
export function readEntry(key: string): unknown {
  try {
    return JSON.parse(sessionStorage.getItem(key) ?? 'null');
  } catch {
    return null;
  }
}

/** A list of the latest entries, oldest first, stored under `key` as the one member of an object. */
export function boundedLog<T>(key: string, member: string, limit: number): { read(): T[]; write(entries: T[]): void } {
  return {
    read() {
      const entries = (readEntry(key) as Record<string, unknown> | null)?.[member];
      return Array.isArray(entries) ? entries.filter(Boolean) : [];
    },
    write(entries) {
      // A logged write can hold a whole report with its pictures. A full storage costs old entries, not the request.
      for (let kept = entries.slice(-limit); ; kept = kept.slice(1)) {
        try {
          return sessionStorage.setItem(key, JSON.stringify({ [member]: kept }));
        } catch {
          if (kept.length === 0) return;
        }
      }
    },
  };
}
