/** What the screens share on which codes are added to a bill or a prescription. They change no draft themselves. */
import type { Callback } from '../../models';
import { find, focusSelected, hide, show, showOnly } from '../../toolkit';
import { Controller, controller, draw, fill, Store } from '../../utils';
import { views } from '../../views';
import { noteMore } from '../core/firstPage';
import { requestRows, searchField } from '../shell/searchTypes';
import { type DraftHost, goBackTo, openingHost } from './draftHosts';

type LineType = 'Procedure' | 'Material' | 'Medicine';

const wordOf = <T extends string>(type: T) => type.toLowerCase() as Lowercase<T>;

export abstract class AddScreen<Type extends LineType | 'Diagnosis'> extends Controller {
  protected abstract readonly type: Type;
  protected abstract readonly searchLabel: string;
  protected el?: HTMLElement;
  protected host?: DraftHost;

  handleGoBack(): void {
    goBackTo(this.host);
  }

  /** The way home leads over the host, if that asks what is to become of its draft. */
  handleGoHome(): void {
    if (!this.host?.goHome) return controller('App').init();
    this.save();
    // It stays on show if an input has to be corrected first.
    if (!this.el?.isConnected) this.host.goHome();
  }

  /** Returns to the host, with what has been entered here. */
  protected save(): void {
    this.host?.returnUnchanged();
  }

  protected open(el: HTMLElement, markup: string): void {
    this.el = el;
    this.host = openingHost();
    this.host?.setViewPatient();
    draw(el, markup);
  }

  /** Draws the search form, and under it what it finds. `onPick` gets the code's record. */
  protected setViewSearch(onPick: (code: object) => void): void {
    const { type } = this;
    const el = this.part('new-result');
    const showRows: Callback<object[]> = (error, rows) => {
      if (error) return form.showFailure();
      const options = { el, [`${wordOf(type)}ListResults`]: rows, skipPricing: this.host?.skipPricing };
      const list: { setViewButton(options: { el: HTMLElement }, cb: Callback<object>): void } = controller(
        `${type}List`,
      );
      list.setViewButton(options, (_error, row) => row && onPick(Store.sterilize(type, row)));
      noteMore(el, rows);
      show(el);
    };
    const search = { search_label: this.searchLabel };
    const options = { el: this.part('new-search'), search, results: el };
    const form = controller('Search').handleSetView(options, (_error, typed) => {
      hide(el);
      const query = { [searchField(type, 'criteria')]: typed?.search_criteria, [searchField(type, 'current_ctx')]: 0 };
      requestRows(type, query, showRows);
    });
    hide(el);
    form.focus();
  }

  /** By its id without the family's word: "new-result" is `medicinenew-result`. */
  protected part(name: string): HTMLElement {
    return find(this.el ?? document, `#${wordOf(this.type)}${name}`);
  }
}

/** Has two steps: the search, and the list in which the lines are edited. Only Save hands them to the host. */
export abstract class LineAddScreen extends AddScreen<LineType> {
  protected lines: readonly object[] = [];

  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    const word = wordOf(this.type);
    const { wrapper, content, contentSearch, contentManage } = views[`${this.type}New`];
    const steps = { [`${word}new-contentsearch`]: contentSearch, [`${word}new-contentmanage`]: contentManage };
    this.open(el, fill(wrapper, { [`${word}new-content`]: fill(content, steps) }));
    cb?.();
    this.lines = this.host?.linesOf(word) ?? [];
    if (this.lines.length) this.setViewManage();
    else if (this.host) this.add();
  }

  /** From the search back to the lines, if there are any to lose. */
  handleDoGoBackUi(): void {
    if (this.lines.length) this.setViewManage();
    else this.handleGoBack();
  }

  protected add(): void {
    if (!this.host?.passesInputChecks(this.part('manage-list'))) return;
    showOnly(this.part('new-contentsearch'));
    this.setViewSearch((code) => this.take(code));
  }

  protected take(code: object): void {
    this.lines = [...this.lines, code];
    this.setViewManage();
    focusSelected(this.part('manage-list').querySelector<HTMLInputElement>('li:last-child input'));
  }

  protected override save(): void {
    if (this.host?.passesInputChecks(this.part('manage-list')))
      this.host.returnWithLines(wordOf(this.type), this.lines);
  }

  /** Leads to the button that adds: a code that is typed at once must not go into a line. */
  protected setViewManage(): void {
    const el = this.part('manage-list');
    const step = this.part('new-contentmanage');
    showOnly(step);
    this.host?.setViewLines(
      { el, validationEl: this.part('manage-validation'), type: wordOf(this.type), lines: this.lines },
      (lines) => {
        this.lines = lines;
      },
    );
    if (this.type === 'Medicine') this.host?.setViewHeader?.(this.part('manage-billmeta'));
    find(step, `[data-click$="handleDoAdd${this.type}Ui"]`).focus();
    el.querySelector('li:last-child')?.scrollIntoView?.({ block: 'nearest' });
  }
}
