import type { Data } from '../../models';
import type { PayDraft } from '../../models/payments/records';
import { find, show } from '../../toolkit';
import { Controller, controller, draw, newController, utils } from '../../utils';
import { views } from '../../views';
import { readDraft } from '../core/drafts';
import { main } from '../shell/main';

const STEPS = ['PaymentAdd', 'PaymentFilter', 'PaymentSearch', 'JournalSearch'] as const;
const STATE_DELAY_MS = 100;

type Step = (typeof STEPS)[number];

interface Opening {
  el: HTMLElement;
  /** The step to show in place of an empty form. */
  state?: string | null;
  stateCtx?: Data<'PaymentAdd'>;
  /** The log and the search come back with their last query. */
  back?: boolean;
}

/** The screen under which money is taken in and found again. It only switches between its steps. */
export class Payment extends Controller {
  private cache: { el?: HTMLElement; back?: boolean; step?: Step } = {};

  handleSetViewQov({ el, state, stateCtx, back }: Opening, cb?: () => void): void {
    this.cache = { el, back };
    draw(el, views.Payment.content);
    cb?.();
    const step = STEPS.find((name) => name === state);
    if (!step) return;
    // The menu is drawn after the screen, and opens its first tab. One that the user has chosen since then stays.
    setTimeout(() => {
      if (el.isConnected && this.cache.step === STEPS[0]) this[`handleSetView${step}`](undefined, stateCtx);
    }, STATE_DELAY_MS);
  }

  handleSetViewPaymentAdd(payment?: PayDraft, paymentAdd: Data<'PaymentAdd'> = { payment_add_payment: payment }): void {
    this.openStep('PaymentAdd', (el) =>
      newController('PaymentAdd').handleSetView({ el, paymentAdd }, (_error, stored) => {
        if (stored) controller('PayNew').handleSetViewResult(stored);
      }),
    );
  }

  handleSetViewPaymentFilter(): void {
    const log = this.cache.back ? controller('PaymentFilter') : newController('PaymentFilter');
    const today = utils.datetime.today();
    const { paymentFilter = { payment_filter_start_date: today, payment_filter_end_date: today } } = log.cache;
    this.openStep('PaymentFilter', (el) =>
      log.handleSetView({ el, paymentFilter }, (_error, pay) => {
        if (pay?.pay_new_cache_uuid) this.resumeDraft(pay.pay_new_cache_uuid);
        else controller('App').init('Pay', { pay });
      }),
    );
  }

  handleSetViewPaymentSearch(): void {
    const search = this.cache.back ? controller('PaymentSearch') : newController('PaymentSearch');
    this.openStep('PaymentSearch', (el) =>
      search.handleSetView({ el }, (_error, pay) => controller('App').init('Pay', { pay })),
    );
  }

  handleSetViewJournalSearch(): void {
    const search = this.cache.back ? controller('JournalSearch') : newController('JournalSearch');
    this.openStep('JournalSearch', (el) =>
      search.handleSetView({ el }, (_error, journal) => controller('App').init('Journal', { journal })),
    );
  }

  handleGoBack(): void {
    const isCapturing = this.cache.step === 'PaymentAdd';
    if (isCapturing && controller('PaymentAdd').returnToForm()) return;
    if (isCapturing && controller('PaymentAdd').isResumed) controller('App').init();
    else if (main.navigation.cache.previousController === 'Claim') controller('Claim').handleReopen();
    else if (isCapturing) controller('App').initEarlierScreen();
    else controller('MenuQov').handleInitFirstSubMenuQov();
  }

  /** The draft's blob may hold the uuid of the draft that it replaced. */
  private resumeDraft(pay_new_cache_uuid: string): void {
    readDraft('PayDraft', pay_new_cache_uuid, (draft) =>
      this.handleSetViewPaymentAdd({ ...draft, pay_new_cache_uuid, pay_new_trigger_pay_type: true }),
    );
  }

  /** Every step gets a new element, so that answers which are still on their way to the old one can tell. */
  private openStep(step: Step, drawStep: (el: HTMLElement) => void): void {
    if (!this.cache.el) return;
    this.cache.step = step;
    draw(this.cache.el, views.Payment.content);
    const el = find(this.cache.el, `#payment-${step.toLowerCase()}`);
    show(find(this.cache.el, '#payment'), el);
    controller('MenuQov').markSubMenuQov(step);
    controller('App').setViewPatient(null);
    controller('App').setViewQovDescription(step);
    drawStep(el);
  }
}
