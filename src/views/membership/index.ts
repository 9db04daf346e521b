export { MedicalScheme } from './MedicalScheme';
export { MedicalSchemeDependent } from './MedicalSchemeDependent';
export { MedicalSchemeDependentList } from './MedicalSchemeDependentList';
export { MedicalSchemeDependentNew } from './MedicalSchemeDependentNew';
export { MedicalSchemeNew } from './MedicalSchemeNew';
