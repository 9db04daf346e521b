/*
 * Provides the typed doctor form, set up for 'ref_doc'.
 */
import { typedDoctorForm } from './typedDoctor';

export const RefDoc = { form: typedDoctorForm('ref_doc') };
