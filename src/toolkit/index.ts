export * from './controls';
export * from './dialogs';
export * from './dom';
export * from './enhance';
export * from './followLines';
export * from './hits';
export * from './keyboard';
export * from './standing';
