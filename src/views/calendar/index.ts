export { DateTime } from './DateTime';
export { PracticeScheduleStatus } from './PracticeScheduleStatus';
export { ScheduleStatus } from './ScheduleStatus';
export { ScheduleStatusList } from './ScheduleStatusList';
export { ScheduleStatusNew } from './ScheduleStatusNew';
