export * from './JournalItemList';
export * from './JournalList';
export * from './JournalSearch';
export * from './PayItemList';
export * from './PayList';
export * from './PaymentSearch';
