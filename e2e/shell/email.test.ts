/*
 * E-mails a small made-up report through the client's own EmailSend and Store, and compares what
 * arrives with what was drawn. emailReport builds the report inside the browser and opens the
 * address dialog. The test then answers that dialog, reads the mail from the server's outbox and
 * shows it in an offline page. The pictures are taken from there and compared by their pixels.
 */
import type { Page } from '@playwright/test';
import sharp from 'sharp';
import { readOutbox } from '../../server/test/outbox';
import { expect, test } from '../fixtures';
import { expectFitsEveryWidth, logIn, type Scope } from '../steps';

/** Draws a report with a logo and two charts, and e-mails it in the steps that report screens take. */
async function emailReport(page: Page): Promise<void> {
  // This function runs in the browser and cannot reach values of this module. Scope is a type and
  // is gone by then.
  await page.locator('#app-controller').evaluate(async (report) => {
    // Covers the different cases: a logo that is prepared, a picture that is not, a hidden
    // paragraph, and a canvas both directly in its chart and one level deeper.
    report.innerHTML = `
      <div id="print-logo"><img src="./bin/images/logo-01.png" alt="Logo"></div>
      <h2>Claims of March</h2>
      <p class="display-none">Filters</p>
      <img src="./bin/images/logo-02.png" alt="Not prepared" width="90">
      <div class="chart"><div><canvas width="60" height="10"></canvas></div></div>
      <div class="chart"><canvas width="60" height="10"></canvas></div>`;
    for (const canvas of report.querySelectorAll('canvas')) {
      const pen = canvas.getContext('2d');
      // An assignment cannot go through ?. and so needs the if.
      if (pen) pen.fillStyle = 'rgb(10 120 230)';
      pen?.fillRect(0, 0, 60, 10);
    }
    const logo = report.querySelector('img');
    // Waits until the logo can be drawn; before that it has no pixels to copy.
    await logo?.decode();

    const { EmailSend, Store } = window as Scope;
    // The null stands for a chart that is not there, which preparing and restoring must both put
    // up with.
    const charts = [...report.querySelectorAll('.chart'), null];
    // Called with the recipient from the dialog. The pictures are prepared before the mail is
    // sent, and the restoring step is handed over to run later. Both need the same list of charts.
    EmailSend.setViewEmailConfirm('rooms@example.com', (email_send_recipient) => {
      EmailSend.prepCanvasImage(charts);
      EmailSend.prepImageImage([logo]);
      const mail = Store.EmailSend({ email_send_recipient, email_send_subject: 'Claims' });
      EmailSend.handleDoEmailSendUi(mail, () => EmailSend.killCanvasImage(charts), report);
    });
  });
}

test('an address that is none is refused, and a sent report arrives with its pictures', async ({
  browser,
  page,
  server,
}) => {
  await logIn(page);
  await emailReport(page);
  const address = page.getByLabel('Email Address');
  await expect(address).toHaveValue('rooms@example.com');
  await expect(address).toBeFocused();
  await address.fill('rooms at example');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('dialog')).toContainText('Invalid input, email required.');
  await expectFitsEveryWidth(page);
  // The refusal must come before anything is sent, not just show a message.
  expect(await readOutbox(server.dataDir)).toEqual([]);

  await address.fill('desk@example.com');
  await page.getByRole('button', { name: 'Send Email' }).click();
  await expect(page.getByRole('dialog')).toContainText('Email Has Been Sent.');
  await page.getByRole('button', { name: 'Go Back' }).click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(page.locator('canvas:visible')).toHaveCount(2);
  await expect(page.locator('.tmp_canvas_image')).toHaveCount(0);

  const mails = await readOutbox(server.dataDir);
  // An array must also match in length, so this proves that exactly one mail went out.
  expect(mails).toMatchObject([{ subject: 'Claims', to: [{ address: 'desk@example.com' }] }]);

  // The reader has no server of ours to fetch anything from.
  const reader = await browser.newPage({ offline: true });
  await reader.setContent(mails[0]?.report ?? '');
  await expect(reader.getByText('Claims of March')).toBeVisible();
  await expect(reader.getByText('Filters')).toHaveCount(0);
  const sources = await reader.locator('img:visible').evaluateAll((all) => all.map((img) => img.getAttribute('src')));
  await reader.close();

  // The pictures come in the order of the document: logo, unprepared picture, two charts. The part
  // after the comma of a data URL is its base64 content; a source without a comma gives an empty
  // buffer.
  const [logo, notPrepared, ...charts] = sources.map((source) => Buffer.from(source?.split(',')[1] ?? '', 'base64'));
  const served = async (file: string) => (await page.request.get(`bin/images/${file}`)).body();
  // Compares transparency, which is lost if a picture is laid on a solid ground. The raw bytes
  // hold one value per pixel, so a different number of pixels fails as well.
  const opacity = (picture?: Buffer) => sharp(picture).extractChannel('alpha').raw().toBuffer();
  expect((await opacity(logo)).equals(await opacity(await served('logo-01.png')))).toBe(true);
  expect((await opacity(notPrepared)).equals(await opacity(await served('logo-02.png')))).toBe(true);
  // The first three raw bytes are the red, green and blue of the top left pixel, which the fill
  // above made 10, 120 and 230.
  const colours = charts.map(async (chart) => [...(await sharp(chart).raw().toBuffer()).subarray(0, 3)]);
  expect(await Promise.all(colours)).toEqual([
    [10, 120, 230],
    [10, 120, 230],
  ]);
});
