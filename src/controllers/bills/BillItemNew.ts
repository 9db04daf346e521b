import type { Callback, Data } from '../../models';
import { find, toggle } from '../../toolkit';
import { Controller, draw, newController } from '../../utils';
import { views } from '../../views';
import { type Codes, LiveSearch } from '../core/liveSearch';
import type { MenuTabItem } from '../shell/MenuTab';
import { type Fields, requestLiveRows, searchField } from '../shell/searchTypes';
import { convertCtxToBillItem, type Line, priceLine } from './lines';
import { isClaim, tariffOf } from './payer';

/** A tab of the host's own, which draws into the area that it is handed. */
export interface CustomTab extends MenuTabItem {
  menu_tab_cb(error: null, tab: CustomTab, area: HTMLElement): void;
}

interface Options {
  el: HTMLElement;
  /** The bill as it is now: its scheme and its date choose the tariff, its type who pays. */
  bill(): Data<'BillNew'>;
  dental?: boolean;
  additionalTab?: readonly CustomTab[];
  /** Calls back once the host knows which lines it asks more for, in a dialog, before it takes them. */
  whenKnown?(cb: () => void): void;
  opensDialog?(line: Line): boolean;
  /** For a template: what the live search finds has no price. */
  forceZeroValues?: boolean;
}

const PROCEDURES = { family: 'procedure', list: 'ProcedureList' } as const;

const CODE_TABS = {
  Procedure: {
    ...PROCEDURES,
    label: '%stringz_billitemnew_consultproc%',
    title: '%stringz_search_searchforprocedure%',
  },
  LabCode: { ...PROCEDURES, label: '%stringz_billitemnew_labcodes%', title: '%stringz_search_searchforlabcode%' },
  Material: {
    family: 'material',
    list: 'MaterialList',
    label: '%stringz_billitem_material%',
    title: '%stringz_search_searchformaterial%',
  },
  Medicine: {
    family: 'medicine',
    list: 'MedicineList',
    label: '%stringz_billitem_medicine%',
    title: '%stringz_search_searchformedicine%',
  },
} as const;

type CodeType = keyof typeof CODE_TABS;

function requestCodes(type: CodeType, text: string, options: Options, cb: Callback<Fields[]>): void {
  const { family } = CODE_TABS[type];
  const { medicalSchemeMedNumber, oldValue } = tariffOf(options.bill());
  const noPrice = options.forceZeroValues && { [`${family}_retail`]: 0, [`${family}_cost`]: 0 };
  // Only the search records of procedures and lab codes declare the last two, and so send them.
  const search = {
    [searchField(type, 'code')]: text,
    [searchField(type, 'medical_scheme_number')]: medicalSchemeMedNumber,
    [searchField(type, 'old_value')]: oldValue,
  };
  requestLiveRows(type, search, (error, rows) => cb(error, rows?.map((row) => ({ ...row, ...noPrice })) ?? null));
}

/** Where lines enter a bill: a tab for each family of codes, with a live search and the search palette. */
export class BillItemNew extends Controller {
  private entry?: Options & { cb(error: null, lines: Line[]): void };
  private currentSelection: CodeType = 'Procedure';
  private live?: LiveSearch<Fields>;
  private tariff = '';

  handleSetViewInput(options: Options, cb: (error: null, lines: Line[]) => void): void {
    const { el, dental, additionalTab = [] } = options;
    this.entry = { ...options, cb };
    draw(el, views.BillItemNew.contentInput);
    this.live = new LiveSearch({
      box: find(el, '#billitem_search'),
      results: find(el, '#billitemnew-result'),
      ...this.codesOf(this.currentSelection, options),
    });
    const types: CodeType[] = dental ? ['Procedure', 'LabCode'] : ['Procedure', 'Material', 'Medicine'];
    const items = [
      ...types.map((type) => ({ menu_tab_type: type, menu_tab_item: CODE_TABS[type].label })),
      ...additionalTab,
    ];
    const strip = find(el, '#billitemnew-tab');
    newController('MenuTab').setView({ el: strip, items }, (chosen) => {
      const custom = additionalTab.findLast((tab) => tab.menu_tab_type === chosen);
      this.currentSelection = types.find((type) => type === chosen) ?? this.currentSelection;
      this.live?.switchTo(this.codesOf(this.currentSelection, options));
      toggle(this.part('#billitemnew-standard'), !custom);
      toggle(this.part('#billitemnew-custom'), !!custom);
      custom?.menu_tab_cb(null, custom, this.part('#billitemnew-custom'));
      // Whoever chooses a family of codes types one next. The first tab is chosen without the user.
      if (!custom && strip.contains(document.activeElement)) this.live?.restart();
    });
  }

  /** After a change of the bill: rows that were found for another scheme or year would be billed at those prices. */
  followTariff(): void {
    const tariff = JSON.stringify(tariffOf(this.entry?.bill() ?? {}));
    if (tariff !== this.tariff) this.live?.searchAgain();
    this.tariff = tariff;
  }

  /** The box names codes that are left out of the bill, and no longer once they are in it. Tells whether it is on show. */
  setViewLeftOut(codes: string[], areLeftOut: boolean): boolean {
    this.live?.tellLeftOut(codes, areLeftOut);
    return !!this.live?.isShown;
  }

  handleDoLiveSearch(): void {
    this.live?.search();
  }

  handleDoSubmitSearchUi(): void {
    this.live?.submit();
  }

  handleDoSelectBillItemResult(index: string | number): void {
    this.live?.pick(index);
  }

  handleDoDismissUi(): void {
    this.live?.dismiss();
  }

  handleDoAddMoreUi(): void {
    const { entry, live, currentSelection: type } = this;
    if (!entry) return;
    live?.clear();
    const search = { search_title: CODE_TABS[type].title, search_type: type };
    newController('Search').handleSetViewPallet<Fields>({ search, ...tariffOf(entry.bill()) }, (_, rows) => {
      if (rows?.length) live?.add(rows, () => this.handOver(type, rows));
    });
  }

  private codesOf(type: CodeType, options: Options): Codes<Fields> {
    const { family, list } = CODE_TABS[type];
    return {
      request: (text, cb) => requestCodes(type, text, options, cb),
      drawRows: (el, data) =>
        newController(list).setViewResult({ el, data, cb: 'BillItemNew.handleDoSelectBillItemResult' }),
      codeOf: (row) => row[`${family}_code`],
      onPick: (row) => this.handOver(type, [row]),
      whenKnown: options.whenKnown,
      opensDialog: (row) => !!options.opensDialog?.(convertCtxToBillItem(row, family)),
    };
  }

  private handOver(type: CodeType, rows: Fields[]): void {
    if (!this.entry) return;
    const { family } = CODE_TABS[type];
    const isPrivate = !isClaim(this.entry.bill());
    const lines = rows.map((row) => priceLine(convertCtxToBillItem(row, family), isPrivate));
    this.entry.cb(null, lines);
  }

  private part<E extends HTMLElement>(selector: string): E {
    return find<E>(this.entry?.el ?? document, selector);
  }
}
