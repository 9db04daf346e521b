import type { Callback, Data, Rec } from '../../models';
import { find, searchList, show, toggle } from '../../toolkit';
import { bound, Controller, controller, draw, escapeText, fill, Store } from '../../utils';
import { views } from '../../views';
import { noteMore } from '../core/firstPage';
import { SearchForm } from './searchForm';
import { type PaletteOptions, SearchPalette } from './searchPalette';
import { drawRows, emptySearch, type Fields, requestRows, type SearchType } from './searchTypes';

interface FormArguments<R> {
  el: HTMLElement;
  /** Its `search_type` chooses the form; without one, the generic form is drawn. */
  search?: Data<'Search'>;
  /** A search record that refills the form and is searched at once. */
  state?: R | null;
  /** Where the caller shows what was found. Down leads there from the inputs. */
  results?: HTMLElement;
}

/** Each form answers its own caller, also after a dialog has drawn another over it. */
const forms = new WeakMap<Element, SearchForm>();

const typeOf = (search?: Data<'Search'>) => (search?.search_type || undefined) as SearchType | undefined;

function requiredTypeOf(search: Data<'Search'>): SearchType {
  const type = typeOf(search);
  if (!type) throw new Error('This search needs a search_type');
  return type;
}

const labelled = (search?: Data<'Search'>) =>
  Store.Search({ ...search, search_label: search?.search_label || '%stringz_search_search%' });

const titled = ({ search_type, search_title }: Data<'Search'>) => ({ search_type, search_label: search_title });

/** The search form of every screen. A type's search controller answers it through `searchAnswer`. */
export class Search extends Controller {
  cache: { form?: SearchForm; palette?: SearchPalette; palletCb?: Callback<Fields[]> } = {};

  /**
   * Calls back each valid search, for the caller to send: the type's search record, or of the generic form a `Search`.
   * `info` is the text, or its key, behind the information control.
   */
  handleSetView<R extends object = Rec<'Search'>>(
    { el, search, state, results, info }: FormArguments<R> & { info?: string },
    cb: Callback<R>,
  ): SearchForm {
    const content = typeOf(search) ? views.Search.contentFull : views.Search.content;
    const markup = fill(views.Search.wrapper, {
      'search-content': fill(content, { 'search-more-info': escapeText(info) }),
    });
    draw(el, markup, labelled(search));
    toggle(find(el, '#search-info'), !!info);
    return this.setViewForm({ el: find(el, '#search-form'), search, state, results }, cb);
  }

  /** Draws the inputs into `el`, the holder inside a widget's form. */
  setViewForm<R extends object>({ el, search, state, results }: FormArguments<R>, cb: Callback<R>): SearchForm {
    const type = typeOf(search);
    const inputs = bound(views.Search[`form${type ?? ''}`], labelled(search));
    draw(el, inputs, { ...(type && emptySearch(type)), ...state });

    const form = new SearchForm(el.closest('form') ?? el, type, cb as Callback<Fields>, results);
    forms.set(form.el, form);
    this.cache.form = form;
    if (state) form.submit();
    return form;
  }

  /** Opens the palette of a code family, and calls back once with the picks, unless it is closed by its cross. */
  handleSetViewPallet<Row>(
    { search, ...options }: PaletteOptions & { search: Data<'Search'> },
    cb: Callback<Row[]>,
  ): void {
    const type = requiredTypeOf(search);
    const dialog = controller('Lightbox').setViewFullscreen(views.Search.contentPallet);
    const form = this.handleSetView<Fields>(
      { el: find(dialog, '#search-input'), search: titled(search), results: find(dialog, '#search-result') },
      (_error, data) => palette.search(data ?? {}),
    );
    const palette = new SearchPalette(dialog, form, type, options);
    this.cache = { form, palette, palletCb: cb as Callback<Fields[]> };
    dialog.setAttribute('aria-label', find(dialog, 'h2').textContent ?? '');
    form.focus();
  }

  /** Draws the type's form into `el` and its results into `elRes`, and calls back each row that is picked. */
  handleSetViewType<Row extends object>(
    { el, elRes, search }: { el: HTMLElement; elRes: HTMLElement; search: Data<'Search'> },
    cb: Callback<Row>,
  ): void {
    const type = requiredTypeOf(search);
    const form = this.handleSetView<Fields>({ el, search: titled(search), results: elRes }, (_error, data) => {
      elRes.replaceChildren();
      requestRows<Row>(type, data ?? {}, (error, rows) => {
        // Not on the error console, which would close the half-filled dialogs beneath this one.
        if (error) form.showFailure();
        show(elRes);
        drawRows(type, { el: elRes, rows: rows ?? [] }, (_error, row) => cb(null, row as Row));
        noteMore(elRes, rows);
      });
    });
    form.focus();
  }

  /** The form that was drawn or used last, while it is on the page. */
  formInUse(): SearchForm | undefined {
    return this.cache.form?.el.isConnected ? this.cache.form : undefined;
  }

  handleDoSearchUi(el?: Element): void {
    if (el) this.cache.form = forms.get(el);
    this.cache.form?.submit();
  }

  handleDoSearchListUi(box: HTMLInputElement): void {
    searchList(box);
  }

  handleDoNext(): void {
    this.cache.palette?.next();
  }

  handleDoPrevious(): void {
    this.cache.palette?.previous();
  }

  handleDoClearSearchUi(): void {
    this.cache.palette?.clear();
  }

  handleDoUseSearchUi(): void {
    const { palette, palletCb } = this.cache;
    this.cache = {};
    controller('Lightbox').removeViewFullscreen();
    if (palette) palletCb?.(null, palette.selection);
  }

  handleDoOpenMoreInfo(text: string): void {
    const info = { lightbox_title: '%stringz_btn_plainmoreinfo%', lightbox_text: text };
    controller('Lightbox').setViewFullscreen(bound(views.Lightbox.contentInner, info));
  }
}
