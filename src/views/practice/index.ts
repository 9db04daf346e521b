export { Pos } from './Pos';
export { PosList } from './PosList';
export { PosNew } from './PosNew';
export { PosSelect } from './PosSelect';
export { PracticeDetails } from './PracticeDetails';
export { PracticeLocation } from './PracticeLocation';
