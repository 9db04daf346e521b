import type { Data } from '../../models';
import { bindDataToUi, Controller, draw, fill, Store, utils } from '../../utils';
import { views } from '../../views';

interface DateRange {
  el: HTMLElement;
  startDate?: Data<'Date'>;
  endDate?: Data<'Date'>;
}

interface TimeRange {
  el: HTMLElement;
  startTime?: Data<'Time'>;
  endTime?: Data<'Time'>;
}

const START_DATE = { date_stringz: '%stringz_datetime_startdate%', date_id: 'start-date' };
const END_DATE = { date_stringz: '%stringz_datetime_enddate%', date_id: 'end-date' };
const START_TIME = { time_stringz: '%stringz_datetime_starttime%', time_id: 'start-time' };
const END_TIME = { time_stringz: '%stringz_datetime_endtime%', time_id: 'end-time' };

function drawRange(el: HTMLElement, input: string, start: object, end: object): void {
  draw(el, fill(views.DateTime.contentRange, { start: bindDataToUi(input, start), end: bindDataToUi(input, end) }));
}

/** The inputs of a start and an end. The caller reads them by the ids that it gave them. */
export class DateTime extends Controller {
  setViewDateRange({ el, startDate = START_DATE, endDate = END_DATE }: DateRange): void {
    drawRange(el, views.DateTime.formDate, Store.Date(startDate), Store.Date(endDate));
    utils.datetime.initDatetime();
  }

  setViewTimeRange({ el, startTime = START_TIME, endTime = END_TIME }: TimeRange): void {
    drawRange(el, views.DateTime.formTime, Store.Time(startTime), Store.Time(endTime));
  }
}
