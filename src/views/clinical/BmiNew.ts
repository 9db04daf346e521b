/**
 * Provides a bare frame with one slot for the form.
 */
export const BmiNew = { wrapper: '<div>%bminew-content%</div>' };
