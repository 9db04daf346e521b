/**
 * Supplies the bare frame into which the smoker status content is put.
 */
export const SmokerStatusNew = { wrapper: '<div>%smokerstatusnew-content%</div>' };
