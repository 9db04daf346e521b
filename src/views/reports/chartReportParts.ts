/** The templates of a `ChartReportScreen`. `name` is its class's name. */
import { button, form, joined, message } from '../core/parts';

/** Whose figures are on show, of when, and what a filter leaves of them. */
const subject = ['doctor', 'location', 'datespan', 'generated', 'filtered']
  .map((name) => `<span class="${name}"></span>`)
  .join('');

/** Says on the screen what the report's heading says on paper. */
export function subjectLine(name: string): string {
  const id = name.toLowerCase();
  return `<p id="${id}-subject" class="chart-report-subject screen-only ${id}-heading display-none">${subject}</p>`;
}

/**
 * `body` stands under the criteria. What has the class `screen-only` is neither printed nor e-mailed, and what has the
 * class `<name>-heading` shows only with figures. Fill `wrapper` with "app-logo" and "<name>-content".
 */
export function chartReport(name: string, body: string) {
  const id = name.toLowerCase();
  const action = (label: string, tip: string, verb: string) =>
    button(label, { kind: 'secondary', tip, click: joined(name, `handleDo${verb}${name}Ui`) });
  return {
    wrapper: `
      <div id="${id}-wrapper">
        <div class="chart-report stack">
          <div id="${id}-content" class="card screen-only">%${id}-content%</div>
          <div id="${id}-report-heading" class="report-head display-none">
            <div><h2>%stringz_${id}_title%</h2><p class="chart-report-subject">${subject}</p></div>
            <div id="print-logo">%app-logo%</div>
          </div>
          ${body}
          <div id="${id}-waiting" class="chart-report-waiting"></div>
        </div>
      </div>`,
    content: form(
      joined(name, `handleDo${name}Ui`),
      `<div class="filters">
        <div id="${id}-attdoctor" class="chart-report-select field-place"></div>
        <div id="${id}-claimslocation" class="chart-report-select field-place"></div>
        <div id="${id}-form" class="chart-report-dates"></div>
        <div class="controls">
          ${button('%stringz_report_generate%')}
          <div class="controls ${id}-btn-reports display-none">
            ${action('%stringz_app_emailreport%', '%stringz_btn_email%', 'Email')}
            ${action('%stringz_app_printreport%', '%stringz_btn_print%', 'Print')}
          </div>
        </div>
      </div>
      ${message(`${id}-validation`)}`,
    ),
  };
}

/** The host of one chart, in the holder that takes its picture for an e-mail. Its legend's host is `<chartId>-legends`. */
export function chartHolder(holderId: string, chartId: string): string {
  return `
    <figure class="chart-figure">
      <div id="${holderId}" class="chart-picture"><div id="${chartId}"></div></div>
      <figcaption id="${chartId}-legends"></figcaption>
    </figure>`;
}

export interface Tile {
  label: string;
  value: string;
  /** What the figure counts. */
  hint?: string;
  /** That of its series in the chart beside it. */
  colour?: string;
  class?: string;
}

/** A report's main figures, large. */
export function tiles(all: Tile[]): string {
  const items = all.map(
    ({ label, value, hint, colour, class: extraClass = '' }) => `
      <div class="${extraClass}"${colour ? ` style="border-left: 4px solid ${colour}"` : ''}>
        <dt>${label}</dt><dd>${value}</dd>${hint ? `<dd class="tile-hint">${hint}</dd>` : ''}
      </div>`,
  );
  return `<dl class="figure-tiles">${items.join('')}</dl>`;
}

/** The heading of a ranking, and the host of the select that chooses which ten ranks it shows. */
export const rankingHead = (title: string): string =>
  `<div class="toolbar"><h3>${title}</h3><div id="report-span" class="screen-only"></div></div>`;
