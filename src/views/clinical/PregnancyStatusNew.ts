/**
 * Provides a bare frame with one slot for the form.
 */
export const PregnancyStatusNew = { wrapper: '<div>%pregnancystatusnew-content%</div>' };
