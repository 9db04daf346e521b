import type { Callback } from '../../models';
import type { DiagnosisRow } from '../../models/codes/records';
import { find, keptFor } from '../../toolkit';
import { controller, draw, fill, newController, Store, shownIf, utils } from '../../utils';
import { views } from '../../views';
import { LiveSearch } from '../core/liveSearch';

export interface PickerOptions {
  el: HTMLElement;
  /** Those chosen already. The list is not changed: the callback gets a new one. */
  diagnosis?: readonly DiagnosisRow[];
  /** Where the chosen ones show, if not under the search box. */
  outputEl?: HTMLElement;
  outputList?: 'setViewListDisabled' | 'setViewListDisabledHorizontalMin';
  skipTitle?: boolean;
}

const pickers = new WeakMap<Element, DiagnosisPicker>();

/** Each picker answers its own caller, also after a dialog has drawn another over it. */
export const pickerAround = (control: Element): DiagnosisPicker | undefined => keptFor(pickers, control);

function findDiagnoses(text: string, cb: Callback<DiagnosisRow[]>): void {
  // The server reads this word as no description.
  const query = Store.DiagnosisSearch({ diagnosis_search_icd: text, diagnosis_search_description: 'null' });
  controller('DiagnosisSearch').getDiagnosisSearch(query, (error, answer) =>
    cb(error, answer?.diagnosis_search_results ?? null),
  );
}

/** One picker on the page: a live search, the way to the palette, and the diagnoses chosen so far. */
export class DiagnosisPicker {
  readonly live: LiveSearch<DiagnosisRow>;
  private chosen: readonly DiagnosisRow[] = [];

  constructor(
    private readonly options: PickerOptions,
    private readonly cb: Callback<DiagnosisRow[]>,
  ) {
    const { el, skipTitle } = options;
    const parts = {
      'diagnosisnew-search': views.Image.iconSearchPng,
      tmp_display_title: shownIf(!skipTitle),
    };
    draw(el, fill(views.DiagnosisNew.contentInput, parts));
    this.live = new LiveSearch({
      box: find(el, '#diagnosis_search'),
      results: find(el, '#diagnosisnew-result'),
      request: findDiagnoses,
      drawRows: (el, data) =>
        controller('DiagnosisList').setViewResult({ el, data, cb: 'DiagnosisNew.handleDoSelectDiagnosisResult' }),
      codeOf: (row) => row.diagnosis_code,
      onPick: (row) => this.add([row]),
    });
    pickers.set(find(el, '.diagnosis-picker'), this);
  }

  choose(diagnoses: readonly DiagnosisRow[]): void {
    const { el, outputEl = find(el, '#diagnosisnew-list'), outputList = 'setViewListDisabled' } = this.options;
    this.chosen = diagnoses;
    if (diagnoses.length) utils.validation.setUiPassed(el, ['diagnosis_search'], null);

    controller('DiagnosisList')[outputList](outputEl, diagnoses, false, (_error, row) => row && this.offerRemoval(row));
    this.cb(null, [...diagnoses]);
  }

  openPalette(): void {
    this.live.restart();
    const search = { search_type: 'Diagnosis', search_title: '%stringz_search_searchfordiagnosis%' };
    controller('Search').handleSetViewPallet<DiagnosisRow>({ search }, (_error, picks) => {
      if (picks?.length) this.live.add(picks, () => this.add(picks));
    });
  }

  private add(picks: DiagnosisRow[]): void {
    this.choose([...this.chosen, ...picks.map((row) => Store.sterilize('Diagnosis', row))]);
  }

  /** A stored diagnosis may have a code only. */
  private offerRemoval(diagnosis: DiagnosisRow): void {
    const { diagnosis_id: id, diagnosis_code: code } = diagnosis;
    newController('Diagnosis').setViewOptionMenu(diagnosis, () => {
      const first = this.chosen.findIndex((row) => row.diagnosis_id === id && row.diagnosis_code === code);
      this.choose(this.chosen.filter((_, i) => i !== first));
    });
  }
}
