/** Unfinished bills, payments and prescriptions, which the server keeps for later. A draft is never changed in place. */

import type { Callback, Data, Id, TypeName } from '../../models';
import {
  awaited,
  controller,
  earlierFailureTeller,
  isFalse,
  reportProblem,
  revived,
  Store,
  wording,
  written,
} from '../../utils';
import type { InProgress } from './inProgress';

const LEAVING_DELAY_MS = 500;

/** The stored draft from which some work was resumed. Without a uuid there is none. */
export interface Resumed {
  uuid?: string;
  accountId?: Id;
}

/** For work that is discarded. Should it fail, the draft only stays in the lists. */
export function discardDraft({ uuid, accountId }: Resumed, onEnd: Callback<object> = () => {}): void {
  if (!uuid) return onEnd(null, null);
  const record = Store.CacheEdit({ cache_edit_uuid: uuid, cache_edit_account_id: accountId, cache_edit_active: false });
  controller('CacheEdit').setCacheEdit(record, onEnd);
}

/**
 * For work that is about to be stored. Call the result once it is. A draft that then stays in the lists could be
 * submitted as well, so the user is told of it, wherever they are by then.
 */
export function retirement(resumed: Resumed, stillListed = '%stringz_cache_stilllisted%'): () => void {
  const tell = earlierFailureTeller(controller('App').getViewPatient());
  return () => discardDraft(resumed, (error) => error && tell(wording(stillListed)));
}

interface Storing {
  /** Retired once its successor is stored. */
  replaces?: Resumed;

  /** A moment after the draft is stored, unless the user has left already. */
  leave(): void;
}

/** After a failure, which goes to the error console, the work stays on the screen and its earlier draft on the server. */
export function storeDraft(
  work: Pick<InProgress<object>, 'moveTo'>,
  draft: Data<'CacheNew'>,
  { replaces = {}, leave }: Storing,
): void {
  const retire = retirement(replaces, '%stringz_cache_bothlisted%');
  const ends = written({
    always(error) {
      work.moveTo(error ? 'open' : 'stored');
      if (!error) retire();
    },
    // The overlay stays, since whatever was typed now would be lost.
    onAnswer: () => setTimeout(awaited(leave), LEAVING_DELAY_MS),
  });
  work.moveTo('sending');
  controller('CacheNew').setCacheNew(Store.CacheNew(draft), ends);
}

/** The record that the server kept as JSON; nothing when the text holds none. */
export function parsedBlob(blob = ''): object | undefined {
  try {
    const value: unknown = JSON.parse(blob);
    return value && typeof value === 'object' ? value : undefined;
  } catch {
    return undefined;
  }
}

/** Fetches a draft as a record of the type, with its kinds back. One that is gone or unreadable says so. */
export function readDraft<N extends TypeName>(type: N, uuid: string, onDraft: (work: Data<N>) => void): void {
  const take = (drafts: Data<'Cache'>[] | null) => {
    const [draft] = drafts ?? [];
    const work = !isFalse(draft?.cache_active) && parsedBlob(draft?.cache_blob);
    if (work) onDraft(revived(type, work));
    else reportProblem('%stringz_cache_gone%');
  };
  controller('Cache').getCache(Store.Cache({ cache_uuid: uuid }), awaited(take));
}
