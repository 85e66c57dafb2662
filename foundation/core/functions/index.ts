export * from './collections';
export * from './ids';
export * from './objects';
export * from './scrolling';
export * from './values';
