export const Chart = {
  /** One line of a legend that a screen draws beside its chart, in the shared list frame. */
  legend: '<li class="chart-legend-line legend-text" style="color: %color%">%label%</li>',
};
