export { appointments } from './appointments';
export { demoCalendar } from './demoCalendar';
export { scheduleStatuses } from './statuses';
