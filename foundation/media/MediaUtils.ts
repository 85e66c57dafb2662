export * from './actions';
export * from './lists';
export * from './pictures';
export * from './purchase';
export * from './subtypes';
export * from './texts';
export * from './time';
