/**
 * Supplies the bare frame into which the temperature content is put.
 */
export const TemperatureNew = { wrapper: '<div>%temperaturenew-content%</div>' };
