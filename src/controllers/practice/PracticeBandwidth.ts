/*
 * Runs the usage report's screen: a date range, the query for it, its table and the printing.
 * handleSetView draws the screen and queries at once; later queries come from the form after its
 * checks. Both go through handlePracticeBandwidthReq, which resets the screen and has a new
 * PracticeBandwidthList fill the table. The parts are found by id under the element in the cache,
 * so the screen must be drawn before a query or a printout.
 */
import type { Data } from '../../models';
import { find, hide, show } from '../../toolkit';
import { Controller, controller, draw, fill, getDataFromUi, newController, Store, utils } from '../../utils';
import { views } from '../../views';

type Range = Data<'PracticeBandwidth'>;

const START = 'practice_bandwidth_start_date';
const END = 'practice_bandwidth_end_date';
const FIELDS = [START, END] as const;

const { setFriendly } = utils.datetime;

/**
 * Stretches the days to whole ones: 2024-01-01 to 2024-01-31 runs from 00:00:00 on the first to
 * 23:59:59 on the last.
 */
function rangeOf(firstDay?: string, lastDay?: string): Range {
  const { start, end } = utils.datetime.wholeDays(firstDay, lastDay);
  return { [START]: start, [END]: end };
}

/** The usage report: what each practice did, and how much data it moved, in a range of days. */
export class PracticeBandwidth extends Controller {
  cache: { el?: HTMLElement } = {};

  handleSetView({ el, practiceBandwidth }: { el: HTMLElement; practiceBandwidth?: Range }, cb?: () => void): void {
    this.cache = { el };
    const range = practiceBandwidth ?? rangeOf(utils.datetime.startOfMonth(), utils.datetime.today());
    const markup = fill(views.PracticeBandwidth.wrapper, {
      'practicebandwidth-content': fill(views.PracticeBandwidth.content, { 'practicebandwidth-form': '' }),
      'practicebandwidth-practicebandwidthloading': controller('Loading').getViewLoadingGif(),
      'app-logo': views.Image.logoOrbentaPng,
    });
    draw(el, markup);
    controller('DateTime').setViewDateRange({
      el: this.part('form'),
      startDate: { date_val: setFriendly(range[START]), date_id: START },
      endDate: { date_val: setFriendly(range[END]), date_id: END },
    });
    cb?.();
    this.handlePracticeBandwidthReq(range);
  }

  handleDoPracticeBandwidthUi(): void {
    const form = this.part('form');
    const days = getDataFromUi(form, Store.PracticeBandwidth());
    if (utils.validation.passesChecks(form, this.part('validation'), utils.validation.dateRangeChecks(days, FIELDS))) {
      this.handlePracticeBandwidthReq(rangeOf(days[START], days[END]));
    }
  }

  handlePracticeBandwidthReq({ [START]: start, [END]: end }: Range): void {
    // Looked up once, so that the callback below keeps to the elements of this query even when the
    // cache has moved on to another screen.
    const [form, message] = [this.part('form'), this.part('validation')];
    const [table, loading] = [this.part('practicebandwidthlist'), this.part('practicebandwidthloading')];
    const printButton = this.part('print');

    // Here and not with each page, which would wipe out the refusal of a range that was typed meanwhile.
    utils.validation.setUiPassed(form, FIELDS, message);
    table.replaceChildren();
    show(loading);
    hide(printButton);
    find(this.part('report-heading'), '.datespan').textContent = `${setFriendly(start)} / ${setFriendly(end)}`;

    const practiceBandwidthList = Store.PracticeBandwidthList({
      practice_bandwidth_list_start_date: start,
      practice_bandwidth_list_end_date: end,
    });
    newController('PracticeBandwidthList').handleSetView({ el: table, practiceBandwidthList }, (error, _, action) => {
      // A page without an error is only progress: the loading sign stays and the print button
      // stays hidden until "done".
      if (!error && action !== 'done') return;
      hide(loading);
      if (!error) show(printButton);
      else if (Array.isArray(error)) {
        // An array stands for a range without rows and marks the dates; an error text gets no
        // message at the form.
        utils.validation.setUiFailed(form, FIELDS, message, '%stringz_validation_nodatafoundfordaterange%');
      }
    });
  }

  handleDoPrintPracticeBandwidthUi(): void {
    // The form and the title give way to the report heading, and the callback given to the print
    // call swaps them back.
    const screenOnly = [this.part('content'), document.getElementById('app-title')];
    const heading = this.part('report-heading');
    hide(...screenOnly);
    show(heading);
    utils.print.handleDoPrintStatic(() => {
      show(...screenOnly);
      hide(heading);
    });
  }

  private part(name: string): HTMLElement {
    return find(this.cache.el ?? document, `#practicebandwidth-${name}`);
  }
}
