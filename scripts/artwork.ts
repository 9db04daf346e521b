/** Every picture of the client as SVG. Text is drawn as outlines, so the machine's fonts play no part. */
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { create, type Font } from 'fontkit';
import { pictureIconId, pictureIcons } from '../src/views/shell/pictureIcons';

export interface Artwork {
  file: string;
  /** In pixels. The height follows from the drawing. */
  width: number;
  /** One drawing, or the frames of an animation. */
  frames: string[];
}

const orange = '#ED4624';
const blush = '#FDE9E4';
const ink = '#243238';
const slate = '#64777D';
const mist = '#DDE4E6';
const white = '#FFFFFF';

const fromPackage = (path: string) => readFileSync(createRequire(import.meta.url).resolve(path));
const font = (weight: number) => create(fromPackage(`@fontsource/outfit/files/outfit-latin-${weight}-normal.woff2`));
const regular = font(400) as Font;
const bold = font(600) as Font;

const svg = (width: number, height: number, ...shapes: string[]) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" fill="none" stroke-linecap="round" stroke-linejoin="round">${shapes.join('')}</svg>`;

const place = (x: number, y: number, scale: number, ...shapes: string[]) =>
  `<g transform="translate(${x} ${y}) scale(${scale})">${shapes.join('')}</g>`;

const disc = (x: number, y: number, radius: number, colour: string) =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="${colour}"/>`;

const box = (x: number, y: number, width: number, height: number, corner: number, colour: string) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${corner}" fill="${colour}"/>`;

const line = (path: string, width: number, colour: string) =>
  `<path d="${path}" stroke="${colour}" stroke-width="${width}"/>`;

/** The point at an angle (degrees, clockwise from three o'clock) on a circle around the origin. */
const onCircle = (radius: number, angle: number): [number, number] => [
  radius * Math.cos((angle * Math.PI) / 180),
  radius * Math.sin((angle * Math.PI) / 180),
];

const arc = (radius: number, from: number, to: number) =>
  `M${onCircle(radius, from)}A${radius} ${radius} 0 ${to - from > 180 ? 1 : 0} 1 ${onCircle(radius, to)}`;

/** A line of text on the baseline y, starting at x or centred on it. */
function text(words: string, face: Font, size: number, colour: string, x: number, y: number, centred = false): string {
  const run = face.layout(words);
  const scale = size / face.unitsPerEm;
  let pen = centred ? -run.advanceWidth / 2 : 0;
  const outlines = run.glyphs.map((glyph, index) => {
    const outline = `<path transform="translate(${pen}) scale(1 -1)" d="${glyph.path.toSVG()}" fill="${colour}"/>`;
    pen += run.positions[index]?.xAdvance ?? 0;
    return outline;
  });
  return place(x, y, scale, ...outlines);
}

/** A Lucide drawing, 24 units square. */
function lucide(name: string, colour: string, strokeWidth = 1.75): string {
  const shapes = /<svg[^>]*>(.*)<\/svg>/s.exec(fromPackage(`lucide-static/icons/${name}.svg`).toString())?.[1];
  return `<g color="${colour}" stroke="${colour}" stroke-width="${strokeWidth}">${shapes}</g>`;
}

/** The Orbenta mark, an orbit with its moon: 100 units square, around the origin. */
const mark = (ring: string, moon: string, angle = -45) =>
  line(arc(36, angle + 42, angle + 318), 15, ring) + disc(...onCircle(36, angle), 12, moon);

const logo = svg(406, 100, place(52, 50, 0.96, mark(orange, ink)), text('Orbenta', bold, 74, ink, 114, 76));
const vorlaLogo = svg(300, 100, place(52, 50, 0.96, mark(slate, orange)), text('Vorla', bold, 74, ink, 114, 76));

const editionLogo = svg(
  400,
  250,
  place(200, 72, 1.35, mark(orange, ink)),
  text('Vorla Zephra', bold, 56, ink, 200, 198, true),
  text('Online', regular, 34, slate, 200, 240, true),
);

/** Phones cut their own shape out of the square, so it is filled to the edges. */
const appIcon = svg(100, 100, box(0, 0, 100, 100, 0, orange), place(50, 50, 0.62, mark(white, white)));
const favicon = svg(100, 100, place(50, 50, 1.04, mark(orange, slate)));

/** The spinner, 150 units wide, turns in the white band of the avatar, 200 wide, when their centres meet. */
const avatar = svg(200, 200, disc(100, 100, 92, white), place(100, 100, 0.8, mark(orange, ink)));
const spinner = (angle: number) =>
  svg(
    150,
    150,
    place(75, 75, 1, `<circle r="70" stroke="${mist}" stroke-width="5"/>`, line(arc(70, angle, angle + 100), 6, slate)),
  );

const orbit = (angle: number) => svg(150, 150, place(75, 75, 0.8, mark(orange, ink, angle - 45)));

const oneTurn = (frame: (angle: number) => string) => Array.from({ length: 20 }, (_, index) => frame(index * 18));

const sheet = (x: number, y: number, scale: number) =>
  place(
    x,
    y,
    scale,
    box(-42, -55, 84, 110, 8, white),
    line('M-26 -35h26', 8, orange),
    line('M-27 -14h54M-27 2h54M-27 18h54M-27 34h30', 5, mist),
  );

const badge = (icon: string) =>
  disc(52, 50, 29, white) + disc(52, 50, 25, orange) + place(37, 35, 1.25, lucide(icon, white, 2.2));

const phone = box(-46, -76, 92, 152, 15, ink) + box(-40, -64, 80, 128, 7, slate) + sheet(0, 0, 0.72);
const cloud =
  disc(-42, 14, 32, slate) + disc(-4, -12, 44, slate) + disc(42, 12, 34, slate) + box(-42, 10, 84, 36, 0, slate);

const bureauStep = (x: number, title: string, note: string, ...shapes: string[]) =>
  place(
    x,
    120,
    1,
    disc(0, 0, 104, blush),
    ...shapes,
    text(title, bold, 24, ink, 0, 146, true),
    text(note, regular, 18, slate, 0, 174, true),
  );

const bureau = svg(
  900,
  310,
  bureauStep(140, 'Photograph the file', 'with the camera app', phone, badge('camera')),
  bureauStep(450, 'It uploads itself', 'safely, to your bureau', cloud, badge('arrow-up')),
  bureauStep(760, 'The claim is sent', 'to the medical scheme', sheet(0, 0, 1.2), badge('check')),
  ...[295, 605].map((x) => place(x, 120, 1, line('M-22 0h44m-13 -13l13 13l-13 13', 4, slate))),
);

const still = (file: string, width: number, drawing: string): Artwork => ({ file, width, frames: [drawing] });

/** What screens show. The page loads these ahead. */
export const screenPictures: Artwork[] = [
  still('logo-01.png', 600, logo),
  still('logo-02.png', 600, logo),
  still('logo-03.png', 320, logo),
  still('logo-01-avatar.png', 400, avatar),
  still('logo-qov-01.png', 800, editionLogo),
  still('logo-vorla-01.png', 600, vorlaLogo),
  // A GIF's pixel is either clear or solid. Drawn at twice their size, the edges look smooth.
  { file: 'loading.gif', width: 144, frames: oneTurn(orbit) },
  { file: 'qov-avatar-loader.gif', width: 180, frames: oneTurn(spinner) },
  ...Object.entries(pictureIcons).flatMap(([name, drawing]) => [
    still(`${pictureIconId(name)}.png`, 96, svg(24, 24, lucide(drawing, slate))),
    still(`${pictureIconId(name)}-over.png`, 96, svg(24, 24, lucide(drawing, orange))),
  ]),
];

export const phoneIcons: Artwork[] = [180, 192, 512].map((size) => still(`app-icon-${size}.png`, size, appIcon));

export const allPictures: Artwork[] = [
  ...screenPictures,
  ...phoneIcons,
  still('favicon.png', 64, favicon),
  still('bureau-info-png.png', 1800, bureau),
];
