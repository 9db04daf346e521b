export const PatientEmployer = {
  wrapper: '<div id="patientemployer-wrapper">%patientemployer-content%</div>',
  content:
    '<div class="form-and-list"><div id="patientemployer-new" class="card"></div><div id="patientemployer-list"></div></div>',
};
