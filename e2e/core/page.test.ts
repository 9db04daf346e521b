/*
 * Checks what the server hands out before anybody logs in. The paths of files are read out of the
 * served HTML, the manifest and the icon set and then requested one by one, while fonts, a
 * preloaded icon, the GIFs and the script policy are each tried in a test of their own. No test
 * here depends on what another has done.
 */
import sharp from 'sharp';
import { Image } from '../../src/views/shell/Image';
import { expect, test } from '../fixtures';

test('every file that the page, its manifest and the icon set name is there', async ({ page, request }) => {
  const html = await (await request.get('/')).text();
  const manifest = await (await request.get('/manifest.json')).text();
  // The commas that join puts between the texts are outside the character class, so a path that
  // ends one text cannot run on into the next.
  const names = [html, manifest, ...Object.values(Image)].join().match(/bin\/[\w./-]+/g);
  // Guards the loop below, which would pass without a single request if the pattern matched too
  // little.
  expect(names?.length).toBeGreaterThan(100);
  for (const name of new Set(names)) expect((await request.get(name)).status(), name).toBe(200);

  await page.goto('/');
  // A face is otherwise fetched only once text uses it. One that fails rejects, and the whole
  // evaluate with it.
  const fonts = await page.evaluate(() =>
    Promise.all([...document.fonts].map(async (font) => (await font.load()).status)),
  );
  expect(fonts).toContain('loaded');
});

test('the icons are loaded before a screen needs them', async ({ page }) => {
  await page.goto('/');
  await expect(page.locator('img[src$="icon-zoom-out-png-over.png"]')).toHaveJSProperty('naturalWidth', 96);
});

test('the loading pictures move', async ({ request }) => {
  for (const file of ['loading.gif', 'qov-avatar-loader.gif']) {
    const gif = await (await request.get(`/bin/images/${file}`)).body();
    const frame = (page: number) => sharp(gif, { page }).raw().toBuffer();
    // Frames 0 and 9 must differ in their pixels, so a still picture fails.
    expect((await frame(0)).equals(await frame(9)), file).toBe(false);
  }
});

test('script that finds its way into the markup does not run', async ({ page, expectPageError }) => {
  expectPageError(/CSP violation: script-src/);
  await page.goto('/');
  await page.evaluate(() => {
    document.body.insertAdjacentHTML('beforeend', '<b id="planted" onclick="document.title = 1"></b>');
    document.getElementById('planted')?.click();
  });
  await expect(page).toHaveTitle('Orbenta');
});
