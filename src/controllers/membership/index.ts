export { MedicalScheme } from './MedicalScheme';
export { MedicalSchemeAdminList } from './MedicalSchemeAdminList';
export { MedicalSchemeDependent } from './MedicalSchemeDependent';
export { MedicalSchemeDependentEdit } from './MedicalSchemeDependentEdit';
export { MedicalSchemeDependentList } from './MedicalSchemeDependentList';
export { MedicalSchemeDependentNew } from './MedicalSchemeDependentNew';
export { MedicalSchemeNew } from './MedicalSchemeNew';
export { MedicalSchemePlanList } from './MedicalSchemePlanList';
