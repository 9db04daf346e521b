/** The pieces from which a report's templates are put together. `name` is its class's name. */
import { button, dateField, facts, form, formFoot, joined } from '../core/parts';
import { Image } from '../shell/Image';

/** The inputs of the fields that end in `_start_date` and `_end_date`. */
export const periodFields = (prefix: string): string =>
  dateField(`${prefix}_start_date`, '%stringz_datetime_startdate%') +
  dateField(`${prefix}_end_date`, '%stringz_datetime_enddate%');

/** The place into which `ReportScreen` draws the doctor select. */
export const doctorField = (id = 'billmeta-doctor'): string =>
  `<div id="${id}" class="report-doctor field-place"></div>`;

/** `contentControls`: its button calls `handleDo<name>Ui`. */
export function reportForm(name: string, fields: string, switches = ''): string {
  const id = name.toLowerCase();
  const content = `
    <h2>%stringz_${id}_title%</h2>
    <div class="fields">${fields}</div>
    <div class="report-switches">${switches}</div>
    ${formFoot(`${id}-validation`, button('%stringz_report_generate%'))}`;
  return `<div id="${id}" class="report-form card pane">${form(joined(name, `handleDo${name}Ui`), content, `${id}-form`)}</div>`;
}

/** `contentPreview`, for a `ReportRun`. The controls show once the report has been printed. */
export function reportPreview(name: string, controls = ''): string {
  const id = name.toLowerCase();
  return `
    <div class="report-run stack">
      <div id="${id}-loading" class="report-loading">%report-loading%</div>
      <div id="${id}-preview-controls" class="report-preview-controls controls display-none">${controls}</div>
      <div id="${id}-preview" class="report-preview"></div>
    </div>`;
}

export interface PageOptions {
  /** For a report of one moment. */
  withoutSpan?: boolean;
  /** The line that says whose report it is. */
  subject?: string;
}

/** `wrapper`: bind it with `headingOf`, the practice and `tmp_filtered`. */
export function reportPage(title: string, content = '', options: PageOptions = {}): string {
  const { withoutSpan, subject = '%employer_practice_name% %employer_practice_number%' } = options;
  return `
    <div class="report-page stack" data-running-foot="${subject.replace('<br>', ' ')} · ${title} · %tmp_generation_date%">
      <div class="report-head">
        <div id="report-headder">
          <h2>${title}</h2>
          <p class="report-subject">${subject}</p>
          <p class="report-filtered">%tmp_filtered%</p>
          <p class="report-dates">
            ${withoutSpan ? '' : '<span>%stringz_report_span% %tmp_span_date%</span>'}
            <span>%stringz_report_generated% %tmp_generation_date%</span>
          </p>
        </div>
        <div id="print-logo" class="report-logo-right">${Image.logoOrbentaPng}</div>
      </div>
      <div id="report-content" class="stack">${content}</div>
    </div>`;
}

/** Around an element that belongs to what is above it, and that no printed page may cut in two. */
export const whole = (element: string): string => `<div class="whole">${element}</div>`;

/** A few figures that sum up a page or a section, each under its label. */
export const figures = (pairs: Parameters<typeof facts>[0]): string => whole(facts(pairs, 'report-figures'));

/** Says what the figures above it are, where another report's may differ. */
export const legend = (...sentences: string[]): string => `<p class="report-legend">${sentences.join(' ')}</p>`;
