import type { Callback, Data } from '../../models';
import type { DiagnosisRow } from '../../models/codes/records';
import { find, hide, show } from '../../toolkit';
import { controller, draw, fill, latest, newController, Store } from '../../utils';
import { views } from '../../views';

export interface PickerOptions {
  el: HTMLElement;
  /** Those chosen already. The list is not changed: the callback gets a new one. */
  diagnosis?: readonly DiagnosisRow[];
  /** Where the chosen ones show, if not under the search box. */
  outputEl?: HTMLElement;
  outputList?: 'setViewListDisabled' | 'setViewListDisabledHorizontalMin';
  skipTitle?: boolean;
}

const LIVE_SEARCH_FROM = 3;

const pickers = new WeakMap<Element, DiagnosisPicker>();

/** Each picker answers its own caller, also after a dialog has drawn another over it. */
export function pickerAround(control: Element): DiagnosisPicker | undefined {
  const root = control.closest('.diagnosis-picker');
  return root ? pickers.get(root) : undefined;
}

/** One picker on the page: a live search, the way to the palette, and the diagnoses chosen so far. */
export class DiagnosisPicker {
  private readonly input: HTMLInputElement;
  private readonly results: HTMLElement;
  private found: DiagnosisRow[] = [];
  private chosen: readonly DiagnosisRow[] = [];

  constructor(
    private readonly options: PickerOptions,
    private readonly cb: Callback<DiagnosisRow[]>,
  ) {
    const { el, skipTitle } = options;
    const parts = {
      'diagnosisnew-search': views.Image.iconSearchPng,
      tmp_display_title: skipTitle ? 'display-none' : '',
    };
    draw(el, fill(views.DiagnosisNew.contentInput, parts));
    this.input = find(el, '#diagnosis_search');
    this.results = find(el, '#diagnosisnew-result');
    pickers.set(find(el, '.diagnosis-picker'), this);
  }

  choose(diagnoses: readonly DiagnosisRow[]): void {
    const { el, outputEl = find(el, '#diagnosisnew-list'), outputList = 'setViewListDisabled' } = this.options;
    this.chosen = diagnoses;
    // Drawing writes onto the rows.
    const shown = diagnoses.map((row) => ({ ...row }));
    controller('DiagnosisList')[outputList](outputEl, shown, false, (_error, row) => row && this.offerRemoval(row));
    this.cb(null, [...diagnoses]);
  }

  /** A search that fails shows as one that found nothing. */
  search(): void {
    const { input, results: el } = this;
    hide(el);
    this.found = [];
    // Made also when nothing is sent, which drops the answer that is under way.
    const showRows = latest<Data<'DiagnosisSearch'>>(el, (_error, answer) => {
      const data = answer?.diagnosis_search_results;
      if (!data?.length) return;
      this.found = data;
      controller('DiagnosisList').setViewResult({ el, data, cb: 'DiagnosisNew.handleDoSelectDiagnosisResult' });
      show(el);
    });
    if (input.value.length < LIVE_SEARCH_FROM) return;
    const query = Store.DiagnosisSearch({ diagnosis_search_icd: input.value, diagnosis_search_description: null });
    controller('DiagnosisSearch').getDiagnosisSearch(query, showRows);
  }

  pick(position: number): void {
    const picks = this.found.slice(position, position + 1);
    this.clearSearch();
    this.add(picks);
  }

  /** Enter takes the code that was typed out, or the only one found. Among several it leads to the first. */
  submit(): void {
    const code = this.input.value.trim().toUpperCase();
    const typed = this.found.findIndex((row) => row.diagnosis_code === code);
    if (typed >= 0 || this.found.length === 1) this.pick(Math.max(typed, 0));
    else this.results.querySelector<HTMLElement>('[data-click]')?.focus();
  }

  openPalette(): void {
    this.clearSearch();
    const search = { search_type: 'Diagnosis', search_title: '%stringz_search_searchfordiagnosis%' };
    controller('Search').handleSetViewPallet<DiagnosisRow>({ search }, (_error, picks) => this.add(picks ?? []));
  }

  private add(picks: DiagnosisRow[]): void {
    this.choose([...this.chosen, ...picks.map((row) => Store.sterilize('Diagnosis', row))]);
  }

  private offerRemoval(diagnosis: DiagnosisRow): void {
    newController('Diagnosis').setViewOptionMenu(diagnosis, () => {
      const first = this.chosen.findIndex(({ diagnosis_id }) => diagnosis_id === diagnosis.diagnosis_id);
      this.choose(this.chosen.filter((_, i) => i !== first));
    });
  }

  /** Leaves the box ready for the next code. */
  private clearSearch(): void {
    this.input.value = '';
    this.input.focus();
    this.search();
  }
}
