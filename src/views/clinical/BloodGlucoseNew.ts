/**
 * Provides a bare frame with one slot for the form.
 */
export const BloodGlucoseNew = { wrapper: '<div>%bloodglucosenew-content%</div>' };
