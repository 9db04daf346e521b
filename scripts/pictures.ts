import { createHash, randomUUID } from 'node:crypto';
import { existsSync, readFileSync } from 'node:fs';
import { copyFile, mkdir, rename, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { type Artwork, allPictures } from './artwork';
import { fromRoot } from './root';

const cache = fromRoot('.cache', 'pictures');
/** Part of every key, so that a change to the way of converting leaves nothing stale. */
const recipe = readFileSync(import.meta.filename);
const frameMs = 50;

async function convert({ width, frames }: Artwork): Promise<Buffer> {
  const { default: sharp } = await import('sharp');
  const images = await Promise.all(
    frames.map((frame) => sharp(Buffer.from(frame)).resize(width).png({ compressionLevel: 9 }).toBuffer()),
  );
  if (images.length === 1 && images[0]) return images[0];
  return sharp(images, { join: { animated: true } })
    .gif({ delay: images.map(() => frameMs), loop: 0, colours: 4, dither: 0, effort: 7 })
    .toBuffer();
}

async function cachedFile(artwork: Artwork): Promise<string> {
  const file = join(cache, createHash('sha256').update(recipe).update(JSON.stringify(artwork)).digest('hex'));
  if (!existsSync(file)) {
    // Renamed into place: a build running beside this one must never copy half a file.
    const draft = `${file}.${randomUUID()}`;
    await writeFile(draft, await convert(artwork));
    await rename(draft, file);
  }
  return file;
}

/** Writes every picture into the folder, converting only those whose drawing has changed. */
export async function writePictures(folder: string): Promise<void> {
  await Promise.all([mkdir(cache, { recursive: true }), mkdir(folder, { recursive: true })]);
  await Promise.all(
    allPictures.map(async (artwork) => copyFile(await cachedFile(artwork), join(folder, artwork.file))),
  );
}
