import type { Data, Rec } from '../../models';
import { Controller, draw, fill, orReport, Store, whileLoading } from '../../utils';
import { views } from '../../views';

type Details = Data<'BankDetail'>;

/** The details when their block is clicked. Without them, `reason` is an error text, or `{}` when there are none. */
type DetailsCallback = (reason: string | object | null, bankDetail: Details | null) => void;

/** The practice's banking details as a read-only block, for the settings and for printed documents. */
export class BankDetail extends Controller {
  cache: { cb?: DetailsCallback; bankDetail?: Details } = {};

  /** `bankDetail` is the query. */
  handleSetView({ el, bankDetail }: { el: HTMLElement; bankDetail: Rec<'BankDetail'> }, cb: DetailsCallback): void {
    const onAnswer = (answer: Details | null) => {
      if (answer?.bank_detail_id) this.setView({ el, bankDetail: answer }, cb);
      else cb({}, null);
    };
    this.getBankDetail(
      bankDetail,
      whileLoading(
        el,
        orReport(onAnswer, (error) => cb(error, null)),
      ),
    );
  }

  /** Without `cb` the block is plain text, as a document needs it. */
  setView(args: { el: HTMLElement; bankDetail: Details; inLine?: boolean }, cb?: DetailsCallback): void {
    const { el, bankDetail, inLine } = args;
    this.cache = { cb, bankDetail };
    const block = fill(inLine ? views.BankDetail.contentInLine : views.BankDetail.content, {
      function: cb ? 'BankDetail.handleDoSelectBankDetail' : '',
      'bankdetail-hint': cb ? views.BankDetail.hint : '',
    });
    draw(el, block, Store.BankDetail(bankDetail));
  }

  handleDoSelectBankDetail(): void {
    this.cache.cb?.(null, this.cache.bankDetail ?? null);
  }
}
