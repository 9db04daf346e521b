/*
 * Sends files through the app's own upload function and looks at what the server makes of them.
 * The upload helper plants a file input on the start page, fills it and waits for the callback,
 * giving the error and the answer side by side. The tests then fetch the stored location, open it
 * as a page, or expect a refusal.
 */
import { randomBytes } from 'node:crypto';
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { addUtils, type UtilsScope } from '../steps';

/**
 * The part of the answer that the tests read: one entry for each file, in the order in which they
 * were sent.
 */
interface Stored {
  document_document: { document_name: string; document_location: string }[];
}

/** Chooses the files in a file input and uploads them under the loading overlay, which is left open. */
async function upload(page: Page, files: Record<string, Buffer>) {
  await page.goto('/');
  await addUtils(page);
  await page.evaluate(() => document.body.insertAdjacentHTML('beforeend', '<input id="files" type="file" multiple>'));
  const input = page.locator('#files');
  await input.setInputFiles(Object.entries(files).map(([name, buffer]) => ({ name, buffer, mimeType: '' })));
  return input.evaluate(({ files }: HTMLInputElement) => {
    const { Loading, utils } = window as UtilsScope;
    const form = new FormData();
    // Files are named by their position, "0", "1" and so on, and a form keeps its order, so the
    // answers can be matched to the files by index.
    for (const [position, file] of [...(files ?? [])].entries()) form.append(String(position), file);
    // Opened before the upload begins, as the progress is written into this overlay.
    Loading.setViewFullscreen();
    return new Promise<{ error: string | null; answer: Stored | null }>((resolve) =>
      utils.file.handleSet<Stored>(form, 'Document', (error, answer) => resolve({ error, answer })),
    );
  });
}

test('uploaded files show their progress, and come back byte for byte', async ({ page }) => {
  // A million random bytes would not survive being treated as text. The name adds an umlaut, a
  // space, a "#" and an ending in capitals, and the short file has four bytes for three letters.
  const files = { 'Röntgen #1.PDF': randomBytes(1_000_000), 'note.txt': Buffer.from('Zoë') };
  const { error, answer } = await upload(page, files);
  expect(error).toBeNull();
  await expect(page.getByRole('dialog').locator('#loading-percent-complete')).toHaveText('complete');

  const stored = answer?.document_document ?? [];
  // Compared as a list, so the names have to come back both unchanged and in order.
  expect(stored.map(({ document_name }) => document_name)).toEqual(Object.keys(files));
  for (const [position, content] of Object.values(files).entries()) {
    const download = await page.request.get(stored[position]?.document_location ?? '');
    expect((await download.body()).equals(content)).toBe(true);
  }
});

test('an uploaded page opens, but runs no script', async ({ page }) => {
  const letter = '<p>Referral</p><script>document.body.append("ran")</script>';
  const { answer } = await upload(page, { 'letter.html': Buffer.from(letter) });
  await page.goto(answer?.document_document[0]?.document_location ?? '');
  // The text must match in full. Had the script run, "ran" would stand behind it.
  await expect(page.locator('body')).toHaveText('Referral');
  // The closing check for errors needs a page that runs script.
  await page.goBack();
});

test("a refused upload calls back with the server's reason", async ({ page }) => {
  // The refusal arrives through the same callback as a success, with the text in place of null and
  // no answer.
  expect(await upload(page, { 'scans.zip': Buffer.from('PK') })).toEqual({
    error: 'The type of the file "scans.zip" is not supported. - error',
    answer: null,
  });
});
