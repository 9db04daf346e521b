/** The tariff codes of a visit: at the rooms, in hospital and by telephone. The last two are a dentist's examinations. */
export const CONSULTATION_CODES = ['0130', '0173', '0174', '0175', '0190', '0191', '0192', '0193', '8101', '8104'];
