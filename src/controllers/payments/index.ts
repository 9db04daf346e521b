export * from './JournalItemList';
export { JournalList } from './JournalList';
export * from './JournalSearch';
export * from './PayItemList';
export * from './PayList';
export * from './PaymentSearch';
