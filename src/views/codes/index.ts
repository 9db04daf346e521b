export { Diagnosis } from './Diagnosis';
export { DiagnosisList } from './DiagnosisList';
export { MaterialList } from './MaterialList';
export { MedicineList } from './MedicineList';
export { ProcedureList } from './ProcedureList';
