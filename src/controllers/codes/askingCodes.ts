/** The lists that say which codes ask for more, in a dialog, before they make a line. */
import type { Callback, Data } from '../../models';
import { controller, earlierFailureTeller, Store, wording } from '../../utils';

/** Dialogs stay open: they hold other work. */
export function unreadTeller(): (error: string) => void {
  const tell = earlierFailureTeller();
  // The reason stands behind the sentence, since the error console passes over a bare time-out.
  return (error) => tell(`${wording('%stringz_billitemnew_unrecognised%')} (${error})`);
}

/** One such list. After a failure, which is told, the next code asks for it again. */
export class AskingCodes<Row> {
  private read?: Row[];
  private waiting: (() => void)[] = [];

  constructor(private readonly request: (cb: Callback<Row[]>) => void) {}

  /** Nothing until the list is there. */
  get rows(): readonly Row[] | undefined {
    return this.read;
  }

  /** Calls back once there is a list, or none to be had. */
  whenSettled(cb = () => {}): void {
    if (this.read) return cb();
    if (this.waiting.push(cb) > 1) return;
    const tellUnread = unreadTeller();
    this.request((error, rows) => {
      if (error) tellUnread(error);
      else this.read = rows ?? [];
      for (const next of this.waiting.splice(0)) next();
    });
  }
}

/** Which codes are modifiers, or take none. */
export const askForExclusions = () =>
  new AskingCodes<Data<'ModifierExclusion'>>((cb) =>
    controller('ModifierExclusion').getModifierExclusion(Store.ModifierExclusion(), cb),
  );
