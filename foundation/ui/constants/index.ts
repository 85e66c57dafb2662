export * from './behaviour';
export * from './directions';
export * from './drawing';
export * from './layout';
export * from './pointer';
