export { Chart } from './Chart';
export { Charts } from './Charts';
