import { typedDoctorForm } from './typedDoctor';

/**
 * Builds the typed doctor form with the name att_doc.
 */
export const AttDoc = { form: typedDoctorForm('att_doc') };
