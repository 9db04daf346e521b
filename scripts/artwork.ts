/** Every picture of the client: those of `src/pictures/`, and the icons in their two colours. */
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { pictureIconId, pictureIcons } from '../src/views/shell/pictureIcons';
import { fromRoot } from './root';

export interface Artwork {
  file: string;
  /** In pixels. The height follows from the drawing. */
  width: number;
  /** One drawing as SVG, or the frames of an animation. */
  frames: string[];
}

const drawing = (name: string) => readFileSync(fromRoot('src/pictures', `${name}.svg`), 'utf8');

const still = (file: string, width: number, svg: string): Artwork => ({ file, width, frames: [svg] });

/** One turn of the group that the drawing begins with. */
const turning = (file: string, width: number, svg: string): Artwork => ({
  file,
  width,
  frames: Array.from({ length: 20 }, (_, index) => svg.replace('rotate(0 ', `rotate(${index * 18} `)),
});

/** A Lucide icon. It is drawn in `currentColor`. */
function icon(name: string, colour: string): string {
  const file = createRequire(import.meta.url).resolve(`lucide-static/icons/${name}.svg`);
  return readFileSync(file, 'utf8')
    .replaceAll('currentColor', colour)
    .replace('stroke-width="2"', 'stroke-width="1.75"');
}

/** What screens show. The page loads these ahead. */
export const screenPictures: Artwork[] = [
  still('logo-01.png', 600, drawing('logo')),
  still('logo-02.png', 600, drawing('logo')),
  still('logo-03.png', 320, drawing('logo')),
  still('logo-01-avatar.png', 400, drawing('avatar')),
  still('logo-qov-01.png', 800, drawing('logo-edition')),
  still('logo-vorla-01.png', 600, drawing('logo-vorla')),
  // A GIF's pixel is either clear or solid. Drawn at twice their size, the edges look smooth.
  turning('loading.gif', 144, drawing('loading')),
  turning('qov-avatar-loader.gif', 180, drawing('avatar-loading')),
  ...Object.entries(pictureIcons).flatMap(([name, lucide]) => [
    still(`${pictureIconId(name)}.png`, 96, icon(lucide, '#64777D')),
    still(`${pictureIconId(name)}-over.png`, 96, icon(lucide, '#ED4624')),
  ]),
];

export const phoneIcons: Artwork[] = [180, 192, 512].map((size) =>
  still(`app-icon-${size}.png`, size, drawing('app-icon')),
);

export const allPictures: Artwork[] = [
  ...screenPictures,
  ...phoneIcons,
  still('favicon.png', 64, drawing('favicon')),
  still('bureau-info-png.png', 1800, drawing('bureau')),
];
