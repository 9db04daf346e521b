/*
 * Searches claims in one of two ways, inside a given element or in a dialog of its own. A number
 * goes through `handleEdiSearchReq`, which checks whose answer it is and whether it is about that
 * claim. An account reference is asked for directly, and its result is drawn as a bill history,
 * with a look for drafts if the caller wants them. Both ways end in one shared callback, which
 * shows the rows, the "nothing found" note or the failure.
 */
import type { Callback, Data } from '../../models';
import { find, hide, show } from '../../toolkit';
import {
  Controller,
  controller,
  draw,
  isSameId,
  latest,
  newController,
  orReport,
  Store,
  underOverlay,
  utils,
  wrapped,
} from '../../utils';
import { views } from '../../views';
import type { ListRow, StoredBill } from '../bills/storedBill';
import { noteMore } from '../core/firstPage';
import type { SearchForm } from '../shell/searchForm';

type Query = Data<'EdiSearch'>;

interface SearchArguments {
  /** Without it, the search opens as a dialog. */
  el?: HTMLElement;
  /** Is filled in and searched at once. */
  ediSearch?: Query;
  /** An account's list has its drafts too. */
  withDrafts?: boolean;
}

interface Opened {
  result: HTMLElement;
  withDrafts?: boolean;
  pick(bill: ListRow): void;
}

const DIALOG_ID = 'edisearch-lightbox';
const TRIES = 3;
const FOREIGN_ANSWER = 'Invalid Tracer Token';

/**
 * An answer without tokens is not accepted, and one differing token is enough to refuse it: for
 * employer 1, ['1', '1'] passes and ['1', '2'] does not.
 */
function isOurs({ edi_search_token: tokens }: Query): boolean {
  const employerId = controller('Session').getEmployer()?.employer_id;
  return !!tokens?.length && tokens.every((token) => isSameId(token, employerId));
}

/**
 * Compares whole numbers, so 1234 is no match for 123. A corrected bill also matches by the number
 * in `bill_edit`, under which the user may still know it.
 */
const hasNumber = (bill: StoredBill, number?: string) =>
  [bill.bill_id, bill.bill_edit?.bill_id].some((id) => isSameId(id, number));

function passesNumberCheck({ el }: SearchForm, search: Query): boolean {
  const check = utils.validation.numberCheck(search, ['edi_search_claim_number']);
  return utils.validation.passesChecks(el, find(el, '#search-validation'), [check]);
}

/** For a reference, the whole history of its account. */
function setViewFound({ result, withDrafts, pick }: Opened, bills: StoredBill[], reference?: string): void {
  show(result);
  if (reference) {
    // The history fetches its own rows by the reference; the bills passed in only showed that
    // there is something to list.
    const billHistory = { bill_history_account_uuid: reference, bill_history_bill_cache: withDrafts };
    newController('BillHistory').handleSetViewInput({ el: result, billHistory, skipOptions: true }, pick);
  } else {
    newController('BillList').setViewTable(result, bills, (_, bill) => bill && pick(bill));
    noteMore(result, bills);
  }
}

/** Finds a claim by its number, or lists an account's bills. */
export class EdiSearch extends Controller {
  /** The search that was sent last. */
  cache: { ediSearch?: Query } = {};
  private failedTries = 0;

  /** `cb` gets the row that is picked. */
  handleSetView({ el, ediSearch, withDrafts }: SearchArguments, cb: (error: null, bill: ListRow) => void): void {
    const markup = wrapped(views.EdiSearch);
    if (el) draw(el, markup);
    const root = el ?? controller('Lightbox').setViewFullscreen(markup, DIALOG_ID);
    const result = find(root, '#edisearch-result');
    // The dialog is closed before the caller gets the bill, so whatever the caller opens next does
    // not lie beneath it.
    const pick = (bill: ListRow) => {
      if (!el) controller('Lightbox').removeViewFullscreen(DIALOG_ID);
      cb(null, bill);
    };
    const form = controller('Search').handleSetView<Query>(
      {
        el: find(root, '#edisearch-search'),
        search: { search_type: 'Edi', search_label: '%stringz_search_searchforclaims%' },
        state: ediSearch,
        results: result,
      },
      (_error, search) => this.search({ result, withDrafts, pick }, search ?? {}),
    );
    if (!ediSearch) form.focus();
  }

  private search(opened: Opened, search: Query): void {
    const { result } = opened;
    const form = controller('Search').formInUse();
    const reference = search.edi_search_account_ref;
    // Emptied before the number is checked, so that a refused number leaves no old rows behind.
    hide(result);
    result.replaceChildren();
    if (!form || !(reference || passesNumberCheck(form, search))) return;

    // Kept only once the search is accepted. The EDI log reads it to fill in the form when this
    // step is opened again.
    this.cache.ediSearch = search;
    const onBills = (bills: StoredBill[] | null) => {
      if (bills?.length) setViewFound(opened, bills, reference);
      else form.showNothingFound();
    };
    const answer = underOverlay<StoredBill[]>(
      latest(
        result,
        orReport(onBills, () => form.showFailure()),
      ),
    );
    if (reference)
      this.getEdiSearch(Store.EdiSearch(search), (error, found) => {
        // Three cases end here: a failure, bills that were found, and a caller that wants no
        // drafts. Otherwise the list of drafts decides between the history and the "nothing found"
        // note.
        const bills = found?.edi_search_results ?? null;
        if (error || bills?.length || !opened.withDrafts) return answer(error, bills);
        // It knows no drafts, and they may be all that the account has.
        const withDrafts = Store.BillList({
          bill_list_account_uuid: reference,
          bill_list_cache: true,
          bill_list_location_id: search.edi_search_location_id,
          bill_list_current_ctx: 0,
        });
        controller('BillList').getBillList(withDrafts, (failure, list) =>
          answer(failure, list?.bill_list_results ?? null),
        );
      });
    else this.handleEdiSearchReq(search, answer);
  }

  /** The claim search. An answer that is another practice's, or about other claims, is asked for again. */
  handleEdiSearchReq(search: Query, cb: Callback<StoredBill[]>, triesLeft = TRIES): void {
    this.getEdiSearch(Store.EdiSearch(search), (failure, answer) => {
      const error = failure || (answer && isOurs(answer) ? null : FOREIGN_ANSWER);
      if (error) return ++this.failedTries < TRIES ? this.handleEdiSearchReq(search, cb, triesLeft) : cb(error, null);
      const bills = answer?.edi_search_results ?? [];
      // An empty answer is final at once. Bills without the wanted number use up a try: if 123 is
      // searched and 1234 comes back three times, `triesLeft` goes 3, 2, 1 and the result is an
      // empty list.
      if (!bills.length || bills.some((bill) => hasNumber(bill, search.edi_search_claim_number))) cb(null, bills);
      else if (triesLeft > 1) this.handleEdiSearchReq(search, cb, triesLeft - 1);
      else cb(null, []);
    });
  }
}
