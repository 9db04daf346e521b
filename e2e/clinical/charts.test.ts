/*
 * Tests the chart helpers against the real chart library, which is fetched when the first chart is
 * drawn. drawCharts puts a line, a bar and a pie chart on an emptied screen, and plottedIn reads
 * back what the library holds for one of them. The fetch is counted or aborted by a route, which
 * must be set before the first drawing.
 */
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { expectFitsEveryWidth, logIn, type Scope } from '../steps';

const SCRIPT = '**/charts.min.js';

/**
 * Returns without waiting for the canvases, which appear once the library is there. The data mixes
 * a number, a numeric string, a word and a negative number to show how each is converted.
 */
function drawCharts(page: Page): Promise<void> {
  return page.evaluate(() => {
    const { Charts } = window as Scope;
    const screen = document.querySelector('#app-controller');
    screen?.replaceChildren();
    const host = (id: string) => {
      const el = Object.assign(document.createElement('div'), { id });
      screen?.append(el);
      return el;
    };
    const labels = ['May', '<b>June</b>', 'July', 'August'];
    const series = { label: 'Paid', data: [120, '80.5', 'high', -30] };
    const options = { xGridLines: false, yTicks: { min: 0, max: 170 } };
    Charts.setViewLineChart(host('line'), { labels, datasets: [{ ...series, borderColor: '#ED4624' }] }, options, true);
    Charts.setViewBarChart(host('bar'), { labels, datasets: [{ ...series, backgroundColor: '#3D6FC9' }] });
    Charts.setViewPieChart(host('pie'), { labels, datasets: [{ ...series, backgroundColor: ['red', 'blue'] }] });
  });
}

const plottedIn = (page: Page, host: string) =>
  page.locator(`${host} canvas`).evaluate((canvas: HTMLCanvasElement) => {
    const chart = chartLibrary?.getChart(canvas);
    // Red, green, blue and alpha of the top left pixel. An unpainted canvas gives four zeros,
    // while a white ground gives 255 four times.
    const corner = [...(canvas.getContext('2d')?.getImageData(0, 0, 1, 1).data ?? [])];
    return { values: chart?.data.datasets[0]?.data, top: chart?.scales.y?.max, corner };
  });

test('the first charts fetch the library once, draw on white, and are let go with their screen', async ({ page }) => {
  let fetches = 0;
  await page.route(SCRIPT, (route) => {
    fetches++;
    return route.continue();
  });
  await logIn(page);
  expect(fetches).toBe(0);

  await drawCharts(page);
  expect(await plottedIn(page, '#line')).toEqual({
    values: [120, 80.5, null, -30],
    top: 170,
    corner: [255, 255, 255, 255],
  });
  // A pie has no place for a gap or a negative slice, so 'high' and -30 both become 0. The line
  // above keeps null and -30.
  expect((await plottedIn(page, '#pie')).values).toEqual([120, 80.5, 0, 0]);
  await expect(page.locator('#line > *')).toHaveCount(1);
  await expect(page.locator('#bar .legend-text')).toHaveText(['Paid']);
  // The pie lists its labels rather than its dataset. The tags must appear as plain text, which
  // shows that labels are not parsed as markup.
  await expect(page.locator('#pie .legend-text')).toHaveText(['May', '<b>June</b>', 'July', 'August']);
  await expectFitsEveryWidth(page);

  const held = () => page.evaluate(() => Object.keys(chartLibrary?.instances ?? {}).length);
  await drawCharts(page);
  // Drawing again reuses the library and releases the three replaced charts, otherwise six would
  // be held.
  expect([fetches, await held()]).toEqual([1, 3]);
  await page.evaluate(() => (window as Scope).App.init('Settings'));
  expect(await held()).toBe(0);
});

test('a failed fetch leaves a note in each host, and the next chart tries again', async ({ page }) => {
  // Just one request is aborted, yet three notes are expected below: the three charts wait for the
  // same fetch and fail together.
  await page.route(SCRIPT, (route) => route.abort(), { times: 1 });
  await logIn(page);
  await drawCharts(page);
  await expect(page.getByText('Not everything could be loaded.')).toHaveCount(3);
  await drawCharts(page);
  await expect(page.locator('canvas')).toHaveCount(3);
});
