import { config } from '../../config';
import type { Callback, Id } from '../../models';

interface Line {
  bill_item_id?: Id;
}

const keyOf = (line: Line) => String(line.bill_item_id ?? JSON.stringify(line));

/**
 * Reads a list that is summed or allocated as it comes, and so must be whole. One server gives all lines at once,
 * whatever the offset, another a page at a time. So after exactly one page the next is asked for, until no line is new.
 */
export function wholeList<Answer extends object>(
  request: (offset: number, cb: Callback<Answer>) => void,
  field: keyof Answer,
  cb: Callback<Answer>,
): void {
  const lines: Line[] = [];
  const known = new Set<string>();
  const readFrom = (offset: number) =>
    request(offset, (error, answer) => {
      if (error || !answer) return cb(error, answer);
      const page = (answer[field] ?? []) as Line[];
      const added = page.filter((line) => !known.has(keyOf(line)));
      lines.push(...added);
      for (const line of added) known.add(keyOf(line));
      if (page.length === config.MAX_DATA && added.length) readFrom(offset + config.MAX_DATA);
      else cb(null, { ...answer, [field]: lines });
    });
  readFrom(0);
}
