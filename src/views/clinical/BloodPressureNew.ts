/**
 * Provides a bare frame with one slot for the form.
 */
export const BloodPressureNew = { wrapper: '<div>%bloodpressurenew-content%</div>' };
