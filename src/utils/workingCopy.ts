/** What a screen works on, outside the screen: in the tab's storage, or as a draft that the server kept. */
import { type Data, declarations, type TypeName } from '../models';
import { revive } from '../models/revive';
import { setViewError } from './Error';
import { Store } from './Store';
import { readEntry } from './tabStorage';

export interface WorkingCopy<N extends TypeName> {
  /** A fresh copy each time: changing it changes nothing that is kept. */
  read(): Data<N> | undefined;
  /** Keeps the declared fields, in place of what was kept. */
  write(record: Data<N>): void;
  clear(): void;
}

/** The type's one slot in the tab's storage. It outlasts a reload, and ends with the session. */
export function workingCopy<N extends TypeName>(type: N): WorkingCopy<N> {
  const clear = () => sessionStorage.removeItem(type);
  return {
    read() {
      const kept = readEntry(type);
      return kept && typeof kept === 'object' ? Store.sterilize(type, kept) : undefined;
    },
    write(record) {
      try {
        sessionStorage.setItem(type, JSON.stringify(Store.sterilize(type, record)));
      } catch (cause) {
        // What is left in the slot may be another patient's.
        clear();
        setViewError(`error - storage : ${(cause as Error).message}`);
      }
    },
    clear,
  };
}

/**
 * A stored draft, template or bill with its declared kinds back: "false" is false and "12.50" is 12.5, at any depth.
 * The server may need what else it has sent, so that stays as it came, without values that are only shown. So does a
 * value that cannot be read, for the form's checks to find.
 */
export function revived<N extends TypeName>(type: N, stored: object): Data<N> {
  return revive(declarations[type], stored, { unreadable: (_name, _expected, value) => value, keepsRest: true });
}
