/**
 * Gives the practice details screen its outer element and an empty place for the employer part.
 */
export const PracticeDetails = {
  wrapper: '<div id="practicedetails-wrapper"><div id="practicedetails-employer"></div></div>',
};
