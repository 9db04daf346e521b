/*
 * Checks how long day and month lists break over sheets and how their column headings behave on
 * screen. One test is generated for each report title, and fills a single day by moving the
 * ledger's documents to it before the report is made. The other takes one printed list and varies
 * its length row by row, to move the page break past the heading.
 */
import { day } from '../../server/frame/clock';
import { expect, test } from '../fixtures';
import { printToSheets } from '../pdf';
import { logIn } from '../steps';
import { printed } from './paperSteps';
import { generate, openReport } from './reportSteps';

// The headings are written without spaces, as the sheets' text is matched; the monthly list has
// other columns.
for (const [title, headings] of [
  ['Day Summary Report', 'PatientAccountRef'],
  ['Daily Audit Trail Report', 'PatientAccountRef'],
  ['Transactions Report', 'PatientAccountRef'],
  ['Monthly Transactions Report', 'DateReferenceAccountRef'],
] as const) {
  test(`${title}: the columns of a busy day are named on every sheet, and on the screen`, async ({ page, server }) => {
    // Puts all documents at one second past midnight today, which makes the lists long enough for
    // more than four sheets.
    server.db.prepare('UPDATE ledger_documents SET captured = ?').run(`${day()}T00:00:01`);
    await logIn(page);
    await openReport(page, title);
    const detailed = page.getByRole('switch', { name: 'Detailed' });
    // Checking a switch that is absent would wait until the test timed out, hence the count first.
    if (await detailed.count()) await detailed.check();
    const paper = await printed(page, () => generate(page));
    const sheets = await printToSheets(paper);
    expect(sheets.length).toBeGreaterThan(4);
    // The last sums up all consultations.
    for (const { text } of sheets.slice(0, -1)) expect(text.split(headings)[0]).not.toContain('Consultation');

    for (const size of [
      { width: 1366, height: 625 },
      { width: 1024, height: 768 },
    ]) {
      await page.setViewportSize(size);
      const list = page.locator('.report-preview .bill-rows').first();
      // Scrolls 300 px past the top of the list, where the heading row is visible only if it
      // sticks.
      await list.evaluate((el) => scrollTo(0, el.getBoundingClientRect().top + scrollY + 300));
      const header = await page.locator('header').evaluate((el) => el.getBoundingClientRect());
      const top = () => list.locator('.row-heading').evaluate((el) => el.getBoundingClientRect().top);
      // Polls until the row sits under the page header, to within half a pixel.
      await expect.poll(top).toBeCloseTo(header.bottom, 0);
    }
  });
}

test('a day begins on the sheet of its heading, however long its list is', async ({ page }) => {
  await logIn(page);
  await openReport(page, 'Day Summary Report');
  await page.getByRole('switch', { name: 'Private Claims' }).uncheck();
  const paper = await printed(page, () => generate(page));
  for (let rows = 30; rows <= 40; rows++) {
    // Rebuilds the first list as its heading and the wanted number of copies of its first row, so
    // each length from 30 to 40 is tried on the same page.
    await paper
      .locator('.report-list .list')
      .first()
      .evaluate((list, count) => {
        const [heading, row] = list.children;
        if (heading && row) list.replaceChildren(heading, ...Array.from({ length: count }, () => row.cloneNode(true)));
      }, rows);
    expect((await printToSheets(paper))[0]?.text, `with ${rows} rows`).toContain('PatientAccountRef');
  }
});
