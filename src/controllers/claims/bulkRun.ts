/** A run that sends bills one by one, each with a line in a dialog that shows the server's word on it. */

import type { Callback, Data, Id } from '../../models';
import { withoutLocation } from '../../models/accounts/reference';
import { find, findAll, show } from '../../toolkit';
import {
  Controller,
  controller,
  drawList,
  earlierFailureTeller,
  Store,
  staysLoggedIn,
  utils,
  wording,
} from '../../utils';
import { DUPLICATE_REQUEST } from '../../utils/Store';
import { views } from '../../views';
import { fullNameOf } from '../accounts/people';
import { diagnosisCodes } from '../codes/codeTexts';

const SPACING_MS = 300;

/** One bill of a run: what its line shows, and its request. */
export interface Sending {
  bill: Pick<Data<'Bill'>, 'bill_meta' | 'bill_account' | 'bill_person' | 'bill_diagnosis'>;
  reference?: Id;
  send(cb: Callback<unknown>): void;
}

type Outcome = [text: string, colour: string];

function outcomeOf(error: string | null): Outcome {
  if (!error) return [wording('%stringz_bulk_serverbusyprocessing%'), 'color-success'];
  if (Store.endOf(error) === 'refused')
    return [error.replace('error - server : ', '').replace(/-.*/s, ''), 'color-dark-red'];
  return [
    wording(error === DUPLICATE_REQUEST ? '%stringz_write_heldback%' : '%stringz_write_unknown%'),
    'color-warning',
  ];
}

function lineOf({ bill, reference }: Sending): object {
  return {
    tmp_bill_meta_dos: utils.datetime.setFriendly(bill.bill_meta?.bill_meta_dos),
    tmp_account_uuid: withoutLocation(bill.bill_account?.account_uuid),
    tmp_person: fullNameOf(bill.bill_person),
    tmp_diagnosis: diagnosisCodes(bill.bill_diagnosis),
    tmp_ref: reference,
  };
}

function setViewOutcome(status: HTMLElement | undefined, [text, colour]: Outcome): void {
  status?.replaceChildren(Object.assign(document.createElement('span'), { className: colour, textContent: text }));
}

/** Keeps the newest line in sight, unless the user has scrolled up to read. */
class Follower {
  private reached = 0;

  constructor(private readonly scroller: HTMLElement) {}

  /** The browser itself may scroll up a little, where a line gets shorter. */
  get isFollowing(): boolean {
    return this.scroller.scrollTop > this.reached - 20;
  }

  show(line: Element | undefined): void {
    if (!this.isFollowing) return;
    line?.scrollIntoView?.({ block: 'nearest' });
    this.reached = this.scroller.scrollTop;
  }
}

export abstract class BulkRun extends Controller {
  protected abstract readonly name: 'BulkSubmit' | 'BulkResubmit';
  /** Also after the dialog was closed: the remaining bills are still sent. */
  isSending = false;
  private onBack?: () => void;

  handleGoBack(): void {
    controller('Lightbox').removeViewFullscreen();
    this.onBack?.();
  }

  /** `cb` is called once, when all is sent and the dialog is gone: with `record` after Go Back, else with nothing. */
  protected run<R>(record: R, sendings: Sending[], cb: Callback<R>): void {
    const { contentSubmitting, listHeadings: headings, listItem: item, listItemFailed } = views[this.name];
    const dialog = controller('Lightbox').setViewFullscreen(contentSubmitting);
    const part = (name: string) => find(dialog, `#${this.name.toLowerCase()}-${name}`);
    const output = part('output');
    const isSameUser = staysLoggedIn();
    const follower = new Follower(dialog);
    const failed: object[] = [];
    drawList(output, { rows: [], headings, item });
    this.isSending = true;
    this.onBack = () => cb(null, record);

    const finish = () => {
      this.isSending = false;
      if (!dialog.isConnected) return cb(null, null);
      find(dialog, '.close-cross').addEventListener('click', () => setTimeout(cb, 0, null, null));
      // Those further up would go unseen.
      if (failed.length) {
        find(part('failed'), 'span').textContent = String(failed.length);
        drawList(find(part('failed'), 'div'), { rows: failed, headings, item: listItemFailed });
        show(part('failed'));
      }
      show(part('controls'));
      find(part('controls'), 'button').focus({ preventScroll: !follower.isFollowing });
      // A list of many begins above the window.
      if (follower.isFollowing && part('failed').getBoundingClientRect().top < 0) part('failed').scrollIntoView();
    };

    const sendInTurn = ([sending, ...rest]: Sending[]) => {
      // Nothing is sent in the name of whoever logs in next.
      if (!sending || !isSameUser()) return finish();
      const line = lineOf(sending);
      drawList(output, { rows: [line], item, append: true });
      const status = findAll(output, '.output').at(-1);
      setViewOutcome(status, [wording('%stringz_bulk_ssendingtoserver%'), 'color-orange']);
      follower.show(findAll(output, '.row').at(-1));
      const tellEarlier = earlierFailureTeller(fullNameOf(sending.bill.bill_person));
      sending.send((error) => {
        const outcome = outcomeOf(error);
        const [tmp_outcome, tmp_outcome_colour] = outcome;
        if (error) failed.push({ ...line, tmp_outcome, tmp_outcome_colour });
        setViewOutcome(status, outcome);
        if (error && !dialog.isConnected) tellEarlier(error);
        if (rest.length) setTimeout(sendInTurn, SPACING_MS, rest);
        else finish();
      });
    };
    sendInTurn(sendings);
  }
}
