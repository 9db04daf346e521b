/**
 * Supplies the bare frame into which the urine level content is put.
 */
export const UrineLevelNew = { wrapper: '<div>%urinelevelnew-content%</div>' };
