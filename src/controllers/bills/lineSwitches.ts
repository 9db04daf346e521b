import type { Line } from './lines';

/** Which lines of a dialog are switched on. Those that have one key move together. */
export class LineSwitches {
  private readonly on = new Set<unknown>();

  constructor(private readonly keyOf: (line: Line) => unknown) {}

  readonly isOn = (line: Line): boolean => this.on.has(this.keyOf(line));

  set(lines: readonly Line[], isOn: boolean): void {
    for (const line of lines) {
      if (isOn) this.on.add(this.keyOf(line));
      else this.on.delete(this.keyOf(line));
    }
  }
}
