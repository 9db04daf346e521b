/** What the templates of the vital signs are made of. */
import { field, switchInput, textField } from '../core/parts';

/**
 * The placeholder stands where an attribute name would, so what replaces it decides whether the
 * input is locked.
 */
const lockable = { '%tmp_disabled%': true };

/**
 * Takes one or more inputs and joins them without a separator under one legend.
 */
export const vitalSign = (heading: string, ...inputs: string[]) =>
  `<fieldset class="vital-sign"><legend class="heading">${heading}</legend><div>${inputs.join('')}</div></fieldset>`;

/**
 * The decimal input mode only suggests a keypad to the browser; it does not check what is typed.
 */
export const measured = (name: string, label: string) => textField(name, label, { inputmode: 'decimal', ...lockable });

export const yesOrNo = (name: string, label: string) =>
  field(label, switchInput(name, ['%stringz_report_no%', '%stringz_report_yes%'], lockable));

/**
 * The two inner ids are derived from `id`, which must therefore be unique on the page.
 */
export const vitalChart = (id: string, heading: string) => `
  <section id="${id}" class="card vital-chart">
    <h3>${heading}</h3>
    <div id="${id}-legend" class="vital-chart-legend"></div>
    <div id="${id}-line" class="report-line-chart"></div>
  </section>`;
