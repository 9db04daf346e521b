export { scheduleStatuses } from './statuses';
