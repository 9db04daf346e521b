/** Icons of list rows. */
export const colorOrange = '#ED4624';
/** Icons of the rows in dashboard and account blocks. */
export const colorDarkGrey = '#64777D';

export const colorPieBlue = '#3D6FC9';
export const colorPieOrange = '#F37825';
export const colorPieGrey = '#A1A1A1';
export const colorPieYellow = '#FFC724';

const palette = [
  [colorOrange, 'color-orange'],
  ['#51b54e', 'color-green'],
  ['#199dd7', 'color-blue'],
  [colorDarkGrey, 'color-dark-grey'],
  ['#8F2831', 'color-dark-red'],
  ['#E56F44', 'color-light-orange'],
  ['#67B2A3', 'color-turquoise'],
  ['#5B965E', 'color-dark-green'],
  ['#9966FF', 'color-light-purple'],
  ['#006699', 'color-light-blue'],
  ['#CC9E14', 'color-dark-yellow'],
] as const;

/** The colour of a chart's n-th series. */
export const colorsHex: readonly string[] = palette.map(([hex]) => hex);
/** The style classes that give text the same colours, in the same order. */
export const colorsCss: readonly string[] = palette.map(([, styleClass]) => styleClass);
