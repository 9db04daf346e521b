/*
 * Draws the two dental charts, permanent and primary, as buttons grouped by quadrant. Tooth
 * numbers have two digits: the first gives the quadrant, the second the position counted from the
 * midline. These digits decide where a tooth is placed and which shape it gets, and a press passes
 * the number to DentalChart.handleToothSelect.
 */
import { TEETH } from '../../models/bills/lines';

/**
 * In the order of quadrants 1 to 4. Primary quadrants 5 to 8 reuse the same names.
 */
const QUADRANTS = [
  '%stringz_dentalmetanew_upperrightquadrant%',
  '%stringz_dentalmetanew_upperleftquadrant%',
  '%stringz_dentalmetanew_lowerleftquadrant%',
  '%stringz_dentalmetanew_lowerrightquadrant%',
];

/** Upper teeth, roots up. The style sheet turns the lower ones over. */
const SHAPES = {
  incisor: { root: 'M9 27C9 17 10 3 14 3s5 14 5 24z', crown: 'M9 26h10c2 5 3 11 2 17H7c-1-6 0-12 2-17z' },
  canine: { root: 'M9 27C9 16 11 1 14 1s5 15 5 26z', crown: 'M9 26h10c2 4 3 8 3 12l-8 7-8-7c0-4 1-8 3-12z' },
  premolar: {
    root: 'M8 27C8 18 10 5 14 5s6 13 6 22z',
    crown: 'M8 26h12c3 4 4 10 2 14-1 3-5 4-8 2-3 2-7 1-8-2-2-4-1-10 2-14z',
  },
  molar: {
    root: 'M4 27C3 19 4 7 7 7s4 11 7 11 4-11 7-11 4 12 3 20z',
    crown: 'M4 26h20c3 4 3 11 1 15-2 3-8 3-11 1-3 2-9 2-11-1-2-4-2-11 1-15z',
  },
};

/**
 * The tens digit: 36 gives 3, and 54 gives 5.
 */
const quadrantOf = (tooth: number) => Math.floor(tooth / 10);

function shapeOf(tooth: number) {
  const position = tooth % 10;
  // Positions 1 and 2 are incisors and 3 is the canine. Beyond that the quadrant matters: 14
  // becomes a premolar, but 54, in quadrant 5, a molar.
  if (position <= 3) return position === 3 ? SHAPES.canine : SHAPES.incisor;
  // Primary teeth have no premolars.
  return position <= 5 && quadrantOf(tooth) <= 4 ? SHAPES.premolar : SHAPES.molar;
}

const toothButton = (tooth: number) => `
  <button type="button" class="dental-tooth" aria-pressed="false" aria-label="%stringz_dentalmetanew_toothnumber% ${tooth}"
    data-click="DentalChart.handleToothSelect" data-arg="${tooth}">
    <svg viewBox="0 0 28 46" aria-hidden="true">
      <path id="${tooth}" class="root" d="${shapeOf(tooth).root}"/><path id="${tooth}" class="tooth" d="${shapeOf(tooth).crown}"/>
    </svg>
    ${tooth}
  </button>`;

/** The quadrants in the order in which they face the dentist. */
function chart(...quadrants: number[]): string {
  // The index, not the quadrant number, decides upper or lower, so callers must pass the two upper
  // quadrants first. The modulo maps 5 to the first name and 8 to the fourth.
  const drawn = quadrants.map(
    (quadrant, i) => `
      <fieldset class="dental-quadrant ${i < 2 ? 'dental-upper' : 'dental-lower'}">
        <legend class="field-label">${QUADRANTS[(quadrant - 1) % 4]}</legend>
        ${TEETH.filter((tooth) => quadrantOf(tooth) === quadrant)
          .map(toothButton)
          .join('')}
      </fieldset>`,
  );
  return `<div class="dental-chart">${drawn.join('')}</div>`;
}

/**
 * The lower pair is given in reverse, 4 before 3 and 8 before 7, so that right lies beneath right
 * and left beneath left.
 */
export const DentalChart = {
  contentPermanent: chart(1, 2, 4, 3),
  contentPrimary: chart(5, 6, 8, 7),
};
