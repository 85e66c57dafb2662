import * as MediaUtils from './MediaUtils';

export * from './MediaUtils';
/** Turns media objects into what the user sees. */
export {MediaUtils};
