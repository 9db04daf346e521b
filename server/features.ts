/** Every feature of the server. A subsystem's index exports its features, one a line, and nothing else. */
export * from './accounts';
export * from './bills';
export * from './calendar';
export * from './claims';
export * from './clinical';
export * from './codes';
export * from './core';
export * from './ledger';
export * from './membership';
export * from './payments';
export * from './practice';
export * from './reports';
export * from './shell';
