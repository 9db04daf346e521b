import type { Line } from './lines';

const keyOf = (line: Line) => `${line.bill_item_id} ${line.bill_item_code}`;

/** Which lines of a dialog are switched on. Two picks of one code move together. */
export class LineSwitches {
  private readonly on = new Set<string>();

  readonly isOn = (line: Line): boolean => this.on.has(keyOf(line));

  set(lines: readonly Line[], isOn: boolean): void {
    for (const line of lines) {
      if (isOn) this.on.add(keyOf(line));
      else this.on.delete(keyOf(line));
    }
  }
}
