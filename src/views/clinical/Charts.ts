/**
 * Supplies a canvas, a legend frame and its coloured entries.
 */
export const Charts = {
  contentChart: '<canvas id="chart-output"></canvas>',
  contentLegend: '<div class="chart-legend">%content%</div>',
  legend: '<span class="legend-text" style="color: %legend-color%">%legend-text%</span>',
};
