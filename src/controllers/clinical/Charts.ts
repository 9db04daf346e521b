import type { Chart, ChartConfiguration } from 'chart.js';
import type { Callback } from '../../models';
import { find } from '../../toolkit';
import { Controller, draw, escapeText, fill, whileLoading } from '../../utils';
import { views } from '../../views';

/** A number or a numeric text. Anything else is a gap, never 0. */
type Value = number | string | null | undefined;

interface ChartData<Colours> {
  /** One for each point of the x axis, or for each slice. */
  labels: string[];
  datasets: ({ label?: string; data: readonly Value[] } & Colours)[];
}

/** Every chart fills its host. */
interface ChartOptions {
  xGridLines?: boolean;
  xTicks?: { autoSkip?: boolean; minRotation?: number; maxRotation?: number };
  yTicks?: { min?: number; max?: number };
}

type Configuration = ChartConfiguration<'line' | 'bar' | 'pie', (number | null)[], string>;
type Legend = { text?: string; colour?: string }[];

const SCRIPT = './bin/build/charts.min.js';

const LINE_STYLE = {
  borderWidth: 2,
  borderJoinStyle: 'miter',
  // Curved, but never above or below the values themselves.
  cubicInterpolationMode: 'monotone',
  pointRadius: 4,
  pointHoverRadius: 5,
  pointHitRadius: 20,
  pointBorderWidth: 1,
} as const;

/** The one place where charts are drawn. The host's content is replaced, and the first chart fetches the library. */
export class Charts extends Controller {
  setViewLineChart(
    el: HTMLElement,
    data: ChartData<{ borderColor: string }>,
    options?: ChartOptions,
    noLegend = false,
  ): void {
    const datasets = data.datasets.map((series) => ({
      ...LINE_STYLE,
      ...series,
      backgroundColor: series.borderColor,
      data: series.data.map(plotted),
    }));
    const legend = datasets.map(({ label, borderColor }) => ({ text: label, colour: borderColor }));
    drawChart(el, { type: 'line', data: { ...data, datasets }, options: axes(options) }, noLegend ? null : legend);
  }

  setViewBarChart(
    el: HTMLElement,
    data: ChartData<{ backgroundColor: string }>,
    options?: ChartOptions,
    noLegend = false,
  ): void {
    const datasets = data.datasets.map((series) => ({ ...series, data: series.data.map(plotted) }));
    const legend = datasets.map(({ label, backgroundColor }) => ({ text: label, colour: backgroundColor }));
    drawChart(el, { type: 'bar', data: { ...data, datasets }, options: axes(options) }, noLegend ? null : legend);
  }

  /** A pie has no axes, so no option applies to it. A negative value gets no slice: it would be drawn as positive. */
  setViewPieChart(
    el: HTMLElement,
    data: ChartData<{ backgroundColor: (string | undefined)[] }>,
    _options?: ChartOptions,
    noLegend = false,
  ): void {
    const datasets = data.datasets.map((series) => ({
      ...series,
      hoverBackgroundColor: series.backgroundColor,
      data: series.data.map((value) => Math.max(plotted(value) ?? 0, 0)),
    }));
    const legend = data.labels.map((text, i) => ({ text, colour: datasets[0]?.backgroundColor[i] }));
    drawChart(el, { type: 'pie', data: { ...data, datasets } }, noLegend ? null : legend);
  }
}

function plotted(value: Value): number | null {
  const number = Number(String(value ?? '').trim() || Number.NaN);
  return Number.isFinite(number) ? number : null;
}

function axes({ xGridLines = true, xTicks = {}, yTicks }: ChartOptions = {}): Configuration['options'] {
  return { scales: { x: { grid: { display: xGridLines }, ticks: xTicks }, y: { ...yTicks } } };
}

function contentWith(legend: Legend | null): string {
  const { contentChart, contentLegend } = views.Charts;
  if (!legend) return contentChart;
  const entries = legend.map(({ text, colour }) =>
    fill(views.Charts.legend, { 'legend-text': escapeText(text), 'legend-color': escapeText(colour) }),
  );
  return `<div class="chart-area">${contentChart}</div>${fill(contentLegend, { content: entries.join('') })}`;
}

function drawChart(el: HTMLElement, configuration: Configuration, legend: Legend | null): void {
  el.classList.add('chart-host');
  el.replaceChildren();
  withLibrary(
    whileLoading(el, (_error, Library) => {
      if (!Library) return;
      draw(el, contentWith(legend));
      destroyWhenGone(new Library(find<HTMLCanvasElement>(el, '#chart-output'), configuration));
    }),
  );
}

/** Answers at once when the library is there. After a failed fetch, the next chart tries again. */
function withLibrary(cb: Callback<typeof Chart>): void {
  const answer = () => (globalThis.chartLibrary ? cb(null, globalThis.chartLibrary) : cb(`${SCRIPT} is missing`, null));
  if (globalThis.chartLibrary) return answer();
  const script =
    document.head.querySelector(`script[src="${SCRIPT}"]`) ??
    document.head.appendChild(Object.assign(document.createElement('script'), { src: SCRIPT }));
  for (const end of ['load', 'error']) {
    script.addEventListener(end, () => {
      script.remove();
      answer();
    });
  }
}

/** The library holds a chart, with its patient's readings, until it is told to let go. */
function destroyWhenGone(chart: Pick<Chart, 'canvas' | 'destroy'>): void {
  const { canvas } = chart;
  const observer = new MutationObserver(() => {
    if (canvas.isConnected) return;
    observer.disconnect();
    chart.destroy();
  });
  observer.observe(document.body, { childList: true, subtree: true });
}
