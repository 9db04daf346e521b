/** One line of a summary, which is also its chart's legend. */
export const summaryRow = (label: string): string => `
  <p class="tracker-figure %color%">
    <i style="background: %swatch%"></i><span>${label}</span> <strong>%total%</strong>
  </p>`;

export const TYPE_ROW = summaryRow('%stringz_claims_total% %label%');
