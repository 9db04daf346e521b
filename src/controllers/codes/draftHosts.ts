/** The pages from which an add screen is opened. Each holds a draft, which it gets back with what was added. */
import type { DiagnosisRow } from '../../models/codes/records';
import { findAll } from '../../toolkit';
import { controller } from '../../utils';
import { compositeOfDraft } from '../accounts/composite';
import { setViewPatientOf } from '../accounts/openAccount';
import { type BillData, billInProgress } from '../bills/billInProgress';
import { type Family, familyOf, linesOf } from '../bills/lines';
import { compositeOfScript, type Draft } from '../clinical/scriptDraft';
import { scriptInProgress } from '../clinical/scriptInProgress';
import { main } from '../shell/main';

export interface DraftHost {
  /** The draft has no prices, so neither do the search results. */
  skipPricing: boolean;
  /** Says in the header whose draft it is. */
  setViewPatient(): void;
  linesOf(family: Family): readonly object[];
  /** Draws lines and code records for editing. `onChange` gets them all as lines: at once, and after every change. */
  setViewLines(
    list: { el: HTMLElement; validationEl: HTMLElement; type: Family; lines: readonly object[] },
    onChange: (lines: object[]) => void,
  ): void;
  /** Whether every input of the list in `el` has been taken. If not, the list says why. */
  passesInputChecks(el: HTMLElement): boolean;
  /** The draft's header form, which the medicine screen shows. */
  setViewHeader?(el: HTMLElement): void;
  returnWithLines(family: Family, lines: readonly object[]): void;
  returnWithDiagnosis(diagnosis: DiagnosisRow): void;
  returnUnchanged(): void;
  /** Asks, on the host, what is to become of the draft. Without it, Home leaves the draft. */
  goHome?(): void;
}

/** The newest line, for which the host may be too long. */
function showRow(rows: string, position: number): void {
  findAll(document, rows)[position]?.scrollIntoView?.({ block: 'nearest' });
}

function billHost(screen: 'BillNewMedical' | 'BillNewAccount'): DraftHost {
  const bill = () => billInProgress().bill;
  const reopen = (changes?: BillData) => controller('App').init(screen, { billNew: { ...bill(), ...changes } });
  return {
    skipPricing: false,
    setViewPatient: () => setViewPatientOf(compositeOfDraft(bill())),
    linesOf: (family) => bill()[`bill_new_${family}`] ?? [],
    setViewLines: (list, onChange) =>
      controller('BillItemList').setViewListEdit({ ...list, bill: bill() }, (_error, lines) => onChange(lines)),
    passesInputChecks: (el) => controller('BillItemList').passesInputChecks(el),
    setViewHeader: (el) => controller('BillMeta').handleSetViewForm({ el }),
    returnWithLines: (family, lines) => {
      reopen({ [`bill_new_${family}`]: lines });
      const newest = linesOf(bill()).findLastIndex((line) => familyOf(line) === family);
      showRow('.bill-item', newest);
    },
    returnWithDiagnosis: (added) => reopen({ bill_new_diagnosis: [...(bill().bill_new_diagnosis ?? []), added] }),
    returnUnchanged: () => reopen(),
    goHome: () => controller(screen).handleGoHome(),
  };
}

function scriptHost(): DraftHost {
  const draft = () => scriptInProgress().draft;
  const reopen = (changes?: Draft) =>
    controller('App').init('ScriptNewAccount', { scriptNew: { ...draft(), ...changes } });
  return {
    skipPricing: true,
    setViewPatient: () => setViewPatientOf(compositeOfScript(draft())),
    linesOf: () => draft().script_new_medicine ?? [],
    setViewLines: ({ el, lines, type, validationEl }, onChange) => {
      const { script_new_diagnosis: diagnoses, script_new_medical_scheme: scheme } = draft();
      const list = controller('ScriptItemList');
      list.setViewListEdit(el, [...lines], type, diagnoses, validationEl, !scheme, true, (_, items) => onChange(items));
    },
    passesInputChecks: (el) => controller('ScriptItemList').passesInputChecks(el),
    returnWithLines: (_family, lines) => {
      reopen({ script_new_medicine: [...lines] });
      showRow('.script-item', lines.length - 1);
    },
    returnWithDiagnosis: (added) => reopen({ script_new_diagnosis: [...(draft().script_new_diagnosis ?? []), added] }),
    returnUnchanged: () => reopen(),
  };
}

/** The host of the add screen that is being opened; nothing when it is opened from anywhere else. */
export function openingHost(): DraftHost | undefined {
  const screen = main.navigation.cache.previousController;
  if (screen === 'BillNewMedical' || screen === 'BillNewAccount') return billHost(screen);
  return screen === 'ScriptNewAccount' ? scriptHost() : undefined;
}

export function goBackTo(host: DraftHost | undefined): void {
  if (host) host.returnUnchanged();
  else controller('App').init();
}
