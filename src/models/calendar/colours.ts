/** The one form in which a status's colour is stored and drawn. Anything else could carry more into a style attribute. */
export const isColour = (value: unknown): value is string =>
  typeof value === 'string' && /^#([\da-f]{3}|[\da-f]{6})$/i.test(value);

/** Of white and the page's dark text, white is the easier to read on anything darker. */
const DARK_BELOW = 0.22;

/** Relative luminance, from 0 for black to 1 for white. */
function luminanceOf(colour: string): number {
  const digits = colour.length === 4 ? colour.replace(/[\da-f]/gi, '$&$&') : colour;
  const [red = 0, green = 0, blue = 0] = [1, 3, 5].map((at) => {
    const channel = Number.parseInt(digits.slice(at, at + 2), 16) / 255;
    return channel <= 0.04045 ? channel / 12.92 : ((channel + 0.055) / 1.055) ** 2.4;
  });
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}

/** What a style attribute says to paint a text's ground in a status's colour. Nothing for what is no colour. */
export function groundOf(value: unknown): string {
  if (!isColour(value)) return '';
  return `background-color: ${value}${luminanceOf(value) < DARK_BELOW ? '; color: #fff' : ''}`;
}
