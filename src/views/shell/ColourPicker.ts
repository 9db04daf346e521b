/** Light enough to stand behind an appointment's dark text, and far enough apart to be told from each other. */
const colours = {
  '#fca5a5': '%stringz_colour_red%',
  '#fdba74': '%stringz_colour_orange%',
  '#fde047': '%stringz_colour_yellow%',
  '#bef264': '%stringz_colour_lime%',
  '#86d99b': '%stringz_colour_green%',
  '#5eead4': '%stringz_colour_turquoise%',
  '#bae6fd': '%stringz_colour_sky%',
  '#93b8fd': '%stringz_colour_blue%',
  '#d8b4fe': '%stringz_colour_purple%',
  '#fbcfe8': '%stringz_colour_pink%',
  '#dcc7a1': '%stringz_colour_sand%',
  '#cbd5d9': '%stringz_colour_grey%',
};

/**
 * Takes one [colour, name] pair from Object.entries. The hex key serves twice, as the background
 * and as the data-arg that goes with the click. The button has no text inside, so aria-label is
 * what a screen reader has to read out.
 */
const swatch = ([colour, name]: [string, string]) =>
  `<button type="button" class="swatch" style="background-color: ${colour}" title="${name}" aria-label="${name}"
    aria-pressed="false" data-click="ColourPicker.clickColor" data-arg="${colour}"></button>`;

/**
 * The swatches are built once, when the module loads, in the order of the table above. The join
 * keeps the array's commas out of the markup.
 */
export const ColourPicker = {
  content: `
    <div class="colour-picker" role="group" aria-label="%stringz_status_colour%">
      <div class="swatches">${Object.entries(colours).map(swatch).join('')}</div>
      <div id="colorpicker_preview">%stringz_colour_none%</div>
    </div>`,
};
