import type { Data } from '../../models';
import type { JournalRow } from '../../models/payments/stored';
import { find, show, showOnly } from '../../toolkit';
import { Controller, controller, draw, newController, wrapped } from '../../utils';
import { views } from '../../views';
import { main } from '../shell/main';

/** A stored journal, which has an id, or the type and the bill of a new one. */
type Opened = JournalRow & Pick<Data<'Journal'>, 'journal_type' | 'journal_bill'>;

const OTHER_TAB = { JournalAdd: '%stringz_journalinfo_title%', JournalInfo: '%stringz_journaladd_title%' };

/** The screen on which a journal is written, or a stored one is shown. Only one of its two tabs is ever offered. */
export class Journal extends Controller {
  cache: { el?: HTMLElement; journal: Opened } = { journal: {} };

  handleSetViewQov({ el, journal }: { el: HTMLElement; journal?: Opened }, cb?: () => void): void {
    if (!journal) return controller('App').initEarlierScreen();
    this.cache = { el, journal };
    draw(el, wrapped(views.Journal));
    cb?.();
  }

  handleSetViewJournalAdd(): void {
    const { journal_id, journal_type, journal_bill } = this.cache.journal;
    if (journal_id) return this.handleSetViewJournalInfo();
    newController('JournalAdd').handleSetView(
      {
        el: this.openStep('JournalAdd'),
        journalAdd: { journal_add_type: journal_type, journal_add_bill: journal_bill },
      },
      (answer) => controller('JournalAdd').handleSetViewResult(answer, () => this.handleGoBack()),
    );
  }

  handleSetViewJournalInfo(): void {
    const journalInfo = { journal_info_journal: this.cache.journal };
    newController('JournalInfo').handleSetView({ el: this.openStep('JournalInfo'), journalInfo });
  }

  handleGoBack(): void {
    if (main.navigation.cache.previousController === 'Claim') controller('Claim').handleReopen();
    else controller('JournalInfo').handleGoBack();
  }

  private openStep(tab: keyof typeof OTHER_TAB): HTMLElement {
    const el = this.cache.el ?? document.body;
    const step = find(el, `#journal-${tab.toLowerCase()}`);
    show(find(el, '#journal'));
    showOnly(step);
    controller('MenuQov').handleToggleSubMenuQov([OTHER_TAB[tab]], 'display-none');
    controller('MenuQov').markSubMenuQov(tab);
    // The menu is about to name its first tab, which for a stored journal is the hidden one.
    queueMicrotask(() => step.isConnected && controller('App').setViewQovDescription(tab));
    return step;
  }
}
