export * from './PayItemList';
