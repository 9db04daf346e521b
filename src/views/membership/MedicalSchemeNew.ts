/**
 * Nests two slots: the wrapper takes the content, which takes the form.
 */
export const MedicalSchemeNew = {
  wrapper:
    '<div id="medicalschemenew-wrapper"><div id="medicalschemenew-content">%medicalschemenew-content%</div></div>',
  content: '<div id="medicalschemenew-form">%medicalschemenew-form%</div>',
};
