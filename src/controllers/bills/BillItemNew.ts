import type { Data } from '../../models';
import { find, findAll, hide, show, toggle } from '../../toolkit';
import { Controller, draw, newController } from '../../utils';
import { views } from '../../views';
import type { MenuTabItem } from '../shell/MenuTab';
import { type Fields, requestLiveRows, searchField } from '../shell/searchTypes';
import { convertCtxToBillItem, isPrivateBill, type Line, priceLine } from './lines';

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

const SHORTEST_SEARCH = 3;

function tariffOf(bill: Data<'BillNew'>) {
  const year = Number.parseInt(bill.bill_new_bill_meta?.bill_meta_dos ?? '', 10);
  return {
    medicalSchemeMedNumber: bill.bill_new_medical_scheme?.medical_scheme_med_number || undefined,
    oldValue: year < new Date().getFullYear(),
  };
}

/** Where lines enter a bill: a tab for each family of codes, with a live search and the search palette. */
export class BillItemNew extends Controller {
  private entry?: Options & { cb(error: null, lines: Line[]): void };
  private currentSelection: CodeType = 'Procedure';
  /** The rows on show. Each search gets a list of its own, by which a late answer knows that it is late. */
  private found: Fields[] = [];
  /** A quick typist presses Enter before the rows are there. It counts once they are. */
  private isEnterWaiting = false;

  handleSetViewInput(options: Options, cb: (error: null, lines: Line[]) => void): void {
    const { el, dental, additionalTab = [] } = options;
    this.entry = { ...options, cb };
    draw(el, views.BillItemNew.contentInput);
    const types: CodeType[] = dental ? ['Procedure', 'LabCode'] : ['Procedure', 'Material', 'Medicine'];
    const items = [
      ...types.map((type) => ({ menu_tab_type: type, menu_tab_item: CODE_TABS[type].label })),
      ...additionalTab,
    ];
    newController('MenuTab').setView({ el: find(el, '#billitemnew-tab'), items }, (chosen) => {
      const custom = additionalTab.findLast((tab) => tab.menu_tab_type === chosen);
      this.currentSelection = types.find((type) => type === chosen) ?? this.currentSelection;
      this.clearSearch();
      toggle(this.part('#billitemnew-standard'), !custom);
      toggle(this.part('#billitemnew-custom'), !!custom);
      custom?.menu_tab_cb(null, custom, this.part('#billitemnew-custom'));
    });
  }

  handleDoLiveSearch({ value }: HTMLInputElement): void {
    const found = this.dropResults();
    if (!this.entry || value.length < SHORTEST_SEARCH) return;
    const type = this.currentSelection;
    const { family, list } = CODE_TABS[type];
    const { medicalSchemeMedNumber, oldValue } = tariffOf(this.entry.bill());
    const noPrice = this.entry.forceZeroValues && { [`${family}_retail`]: 0, [`${family}_cost`]: 0 };
    const el = this.part('#billitemnew-result');
    // Only the search records of procedures and lab codes declare the last two, and so send them.
    const search = {
      [searchField(type, 'code')]: value,
      [searchField(type, 'medical_scheme_number')]: medicalSchemeMedNumber,
      [searchField(type, 'old_value')]: oldValue || undefined,
    };
    requestLiveRows(type, search, (rows) => {
      if (found !== this.found || !rows.length) return;
      found.push(...rows.map((row) => ({ ...row, ...noPrice })));
      newController(list).setViewResult({ el, data: found, cb: 'BillItemNew.handleDoSelectBillItemResult' });
      show(el);
      if (this.isEnterWaiting) this.handleDoSubmitSearchUi();
    });
  }

  /** Enter takes the code that was typed out, or the only one found. Among several it leads to the first. */
  handleDoSubmitSearchUi(): void {
    this.isEnterWaiting = !this.found.length;
    const code = `${CODE_TABS[this.currentSelection].family}_code`;
    const typed = this.found.findIndex((row) => row[code] === this.box.value.trim());
    if (typed >= 0 || this.found.length === 1) this.handleDoSelectBillItemResult(Math.max(typed, 0));
    else findAll(this.part('#billitemnew-result'), '[data-click]')[0]?.focus();
  }

  handleDoSelectBillItemResult(index: string | number): void {
    const row = this.found[Number(index)];
    this.clearSearch();
    this.box.focus();
    if (row) this.handOver([row]);
  }

  handleDoAddMoreUi(): void {
    if (!this.entry) return;
    this.clearSearch();
    const search = { search_title: CODE_TABS[this.currentSelection].title, search_type: this.currentSelection };
    newController('Search').handleSetViewPallet<Fields>({ search, ...tariffOf(this.entry.bill()) }, (_, rows) =>
      this.handOver(rows ?? []),
    );
  }

  private handOver(rows: Fields[]): void {
    if (!this.entry) return;
    const { family } = CODE_TABS[this.currentSelection];
    const isPrivate = isPrivateBill(this.entry.bill());
    const lines = rows.map((row) => priceLine(convertCtxToBillItem(row, family), isPrivate));
    this.entry.cb(null, lines);
  }

  private clearSearch(): void {
    this.dropResults();
    this.box.value = '';
  }

  private dropResults(): Fields[] {
    const el = this.part('#billitemnew-result');
    el.replaceChildren();
    hide(el);
    this.isEnterWaiting = false;
    this.found = [];
    return this.found;
  }

  private get box(): HTMLInputElement {
    return this.part('#billitem_search');
  }

  private part<E extends HTMLElement>(selector: string): E {
    return find<E>(this.entry?.el ?? document, selector);
  }
}
