/** The one form in which a status's colour is stored and drawn. Anything else could carry more into a style attribute. */
export const isColour = (value: unknown): value is string =>
  typeof value === 'string' && /^#([\da-f]{3}|[\da-f]{6})$/i.test(value);

/** A stored colour, fit to stand in a style attribute. */
export const safeColour = (value: unknown): string => (isColour(value) ? value : 'transparent');
