/** The one mechanism behind phone numbers, e-mail addresses and addresses. Each of them describes its `ContactKind`. */

import type { Callback } from '../../models';
import { find, findAll, setSelectKeeping, toggle } from '../../toolkit';
import {
  Controller,
  draw,
  drawList,
  drawMore,
  freshHost,
  getDataFromUi,
  listIcon,
  orReport,
  staysAsTyped,
  utils,
  whileLoading,
  wording,
} from '../../utils';
import { afterAccountWrites } from '../../utils/writeGuard';

type Name<Entry> = keyof Entry & string;

export interface ContactKind<Entry extends object> {
  /** The selector of an input block. */
  block: string;
  /** A new record, with every declared field. */
  record(source?: Entry): Entry;
  required: Name<Entry>[];
  format: { field: Name<Entry>; fails(entry: Entry, names: Name<Entry>[]): boolean; key: string };
  /** Asks the server for an account's entries. */
  fetch(accountUuid: string, cb: (error: string | null, entries?: Entry[]) => void): void;
  templates: { formInput: string; contentInput: string; contentFailed: string; listItem: string };
  icon: string;
}

export interface InputArguments {
  el: HTMLElement;
  /** Hides the control that adds a block. */
  blockMore?: boolean;
  /** The least number of blocks. */
  baseAmt?: number;
  /** For a form that is drawn anew for the same account: blocks that have been typed into move over to it as they are. */
  keepsTyped?: boolean;
}

const BLOCKS = '.contact-blocks';

const notLoaded = () => wording('%stringz_contact_notloaded%');

/** An answer without a list is a failure: taken for "none", it would have the next save remove every entry. */
function load<Entry extends object>(kind: ContactKind<Entry>, accountUuid: string, cb: Callback<Entry[]>): void {
  kind.fetch(accountUuid, (error, entries) => {
    if (error || !entries) cb(error || notLoaded(), null);
    else cb(null, entries);
  });
}

function checksOf<Entry extends object>({ required, format }: ContactKind<Entry>, entry: Entry) {
  return [
    utils.validation.requiredCheck(entry, required),
    { fails: () => format.fails(entry, [format.field]), fields: [format.field], key: format.key },
  ];
}

/** Tests every block and skips the blank ones. While the stored entries are not there to be edited, it fails. */
function readBlocks<Entry extends object>(kind: ContactKind<Entry>, container: Element, message: Element | null) {
  const { validation } = utils;
  const blocks = findAll(container, kind.block);
  const entries: Entry[] = [];
  let failure = blocks.length ? undefined : '%stringz_contact_waitforload%';
  for (const block of blocks) {
    const entry = getDataFromUi(block, kind.record());
    const blank = validation.isAllEmpty(entry, kind.required);
    const failed = blank ? undefined : checksOf(kind, entry).find((check) => check.fails());
    if (failed) validation.setUiFailed(block, failed.fields, null);
    else validation.setUiPassed(block, kind.required, null);
    if (!failed && !blank) entries.push(entry);
    failure = failed?.key ?? failure;
  }
  if (failure) validation.setUiFailed(null, null, message, failure);
  else validation.setUiPassed(null, null, message);
  return { failed: !!failure, entries: entries.length ? entries : undefined };
}

export abstract class Contact<Entry extends object> extends Controller {
  protected abstract kind: ContactKind<Entry>;

  /** The entries of the blocks that pass, if any does. To learn whether one failed, use the save operation. */
  getDataFromUi(container: Element, message: Element | null): Entry[] | undefined {
    return readBlocks(this.kind, container, message).entries;
  }
}

/** The input blocks of one account. */
export abstract class ContactNew<Entry extends object> extends Controller {
  protected abstract kind: ContactKind<Entry>;
  /** Of the last drawing. `readAfter` is how many changes had been made to accounts by then. */
  private cache?: {
    args: InputArguments;
    accountUuid?: string;
    readAfter?: number;
    loaded?: Entry[];
    isAsDrawn(): boolean;
  };

  /** The stored entries that the blocks were drawn from, once they are there. */
  getDrawnEntries(): Entry[] | undefined {
    return structuredClone(this.cache?.loaded);
  }

  /** The account's stored entries: those that the blocks were drawn from if they are this account's, else fetched. */
  getAccountEntries(accountUuid: string, cb: Callback<Entry[]>): void {
    afterAccountWrites(accountUuid, (changes) => {
      const isKnown = this.cache?.accountUuid === accountUuid && this.cache.readAfter === changes;
      const loaded = isKnown && this.getDrawnEntries();
      if (loaded) return cb(null, loaded);
      load(this.kind, accountUuid, (error, entries) => {
        // The error console passes over a bare time-out, and this failure must show.
        cb(error && error !== notLoaded() ? `${notLoaded()} (${error})` : error, entries);
      });
    });
  }

  handleDoAddMoreUi(): void {
    const blocks = this.cache?.args.el.querySelector(BLOCKS);
    if (blocks) find(this.addBlock(blocks), 'select').focus();
  }

  handleDoReloadUi(): void {
    if (this.cache) this.setViewInput(this.cache.args, this.cache.accountUuid);
  }

  protected setViewInput(args: InputArguments, accountUuid?: string): void {
    const host = freshHost(args.el);
    host.className = 'stack';
    const before = this.cache;
    const cache: typeof this.cache = { args, accountUuid, isAsDrawn: staysAsTyped(host) };
    this.cache = cache;
    if (!accountUuid) return this.setViewBlocks(host, [], args);

    const onLoaded = (entries: Entry[] | null) => {
      cache.loaded = entries ?? [];
      this.setViewBlocks(host, cache.loaded, args);
    };
    const onFailure = () => draw(host, this.kind.templates.contentFailed, { tmp_reason: notLoaded() });
    const deliver = whileLoading(host, orReport(onLoaded, onFailure));
    afterAccountWrites(accountUuid, (changes) => {
      const isKnown = before?.accountUuid === accountUuid && before.readAfter === changes;
      if (args.keepsTyped && isKnown && !before.isAsDrawn()) {
        Object.assign(cache, before, { args });
        return args.el.replaceChildren(...before.args.el.childNodes);
      }
      cache.readAfter = changes;
      load(this.kind, accountUuid, deliver);
    });
  }

  protected save(container: Element, message: Element | null, cb: Callback<Entry[]>): void {
    const { failed, entries = null } = readBlocks(this.kind, container, message);
    cb(failed ? 'err' : null, entries);
  }

  private setViewBlocks(host: Element, entries: Entry[], { blockMore, baseAmt = 0 }: InputArguments): void {
    draw(host, this.kind.templates.contentInput);
    toggle(find(host, '.contact-add'), !blockMore);
    const blocks = find(host, BLOCKS);
    for (let i = 0; i < Math.max(entries.length, baseAmt, 1); i++) this.addBlock(blocks, entries[i]);
  }

  private addBlock(blocks: Element, entry?: Entry): HTMLElement {
    const record = this.kind.record(entry);
    drawMore(blocks, this.kind.templates.formInput, record);
    const block = find(blocks, `${this.kind.block}:last-child`);
    for (const select of findAll<HTMLSelectElement>(block, 'select')) {
      setSelectKeeping(select, String(Reflect.get(record, select.id) ?? ''));
    }
    return block;
  }
}

export abstract class ContactList<Entry extends object> extends Controller {
  protected abstract kind: ContactKind<Entry>;

  /** The rows are for reading only. */
  setViewList(el: Element, entries?: readonly Entry[] | null, append = false): void {
    const { icon, record, templates } = this.kind;
    const tmp_svg_location = listIcon(icon);
    const rows = (entries ?? []).map((entry) => ({ ...record(entry), tmp_svg_location }));
    drawList(el, { rows, item: templates.listItem, append });
  }
}
