/**
 * Provides a bare frame with one slot for the date field.
 */
export const ElectronicHealthRecordMetaNew = { wrapper: '<div>%electronichealthrecordmetanew-content%</div>' };
