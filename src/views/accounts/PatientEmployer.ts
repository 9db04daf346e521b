/**
 * Sets the employer entry card beside the list of saved employers.
 */
export const PatientEmployer = {
  wrapper: '<div id="patientemployer-wrapper">%patientemployer-content%</div>',
  content:
    '<div class="side-by-side"><div id="patientemployer-new" class="card"></div><div id="patientemployer-list"></div></div>',
};
