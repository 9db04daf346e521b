import { find, showOnly } from '../../toolkit';
import { Controller, controller, draw, newController, utils, wrapped } from '../../utils';
import { views } from '../../views';
import type { ListRow } from '../bills/storedBill';
import type { Filter } from './logRows';

type Step = 'EdiFilter' | 'EdiSearch';

interface LogArguments {
  el: HTMLElement;
  /** A preset of the dashboard. */
  ediFilter?: Filter;
  /** The user returns from a bill, to the last search. */
  back?: boolean;
  /** The step to show in place of the filter. */
  state?: Step;
}

const REMEMBERED_STEP_DELAY_MS = 100;

function openRow(_error: null, row: ListRow): void {
  if (row.bill_new_cache_uuid) controller('AccountBill').handleResumeDraft(row.bill_new_cache_uuid);
  else controller('App').init('Claim', { bill: row });
}

/** The practice's bills and drafts on their way to the schemes: by a filter, or by a search. */
export class EdiLog extends Controller {
  private opened?: LogArguments & { step?: Step };

  handleSetViewQov(args: LogArguments, cb?: () => void): void {
    const { el, state, back } = args;
    this.opened = { ...args };
    if (!back) for (const step of ['EdiFilter', 'EdiSearch'] as const) newController(step);
    draw(el, wrapped(views.EdiLog));
    cb?.();
    if (state !== 'EdiSearch') return;
    setTimeout(() => el.isConnected && !this.opened?.step && this.handleSetViewEdiSearch(), REMEMBERED_STEP_DELAY_MS);
  }

  /** The way back from a bill or a draft, to the step on which it was opened. */
  handleReturn(): void {
    controller('App').init('EdiLog', { back: true, state: this.opened?.step });
  }

  handleSetViewEdiFilter(): void {
    const { opened } = this;
    if (opened?.state === 'EdiSearch') {
      opened.state = undefined;
      return controller('MenuQov').markSubMenuQov('EdiSearch');
    }
    const today = utils.datetime.today();
    const filter = controller('EdiFilter');
    const ediFilter = filter.cache.ediFilter ??
      opened?.ediFilter ?? { edi_filter_start_date: today, edi_filter_end_date: today };
    this.openStep('EdiFilter', (el) => filter.handleSetView({ el, ediFilter }, openRow));
  }

  handleSetViewEdiSearch(): void {
    const search = controller('EdiSearch');
    const { ediSearch } = search.cache;
    this.openStep('EdiSearch', (el) => search.handleSetView({ el, ediSearch, withDrafts: true }, openRow));
  }

  handleGoBack(): void {
    if (this.opened?.step === 'EdiSearch') controller('MenuQov').handleInitFirstSubMenuQov();
    else controller('App').init();
  }

  /** The regions are drawn anew for each step, which drops the late answers of the step before. */
  private openStep(step: Step, drawStep: (el: HTMLElement) => void): void {
    if (!this.opened) return;
    const { el } = this.opened;
    this.opened.step = step;
    draw(find(el, '#edilog-content'), views.EdiLog.content);
    const region = find(el, `#edilog-${step.toLowerCase()}`);
    showOnly(region);
    controller('App').setViewQovDescription(step);
    drawStep(region);
  }
}
