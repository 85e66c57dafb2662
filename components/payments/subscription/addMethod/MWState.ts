/** Of the middleware, as the browser's shell sees it. */
export enum MWState {
  Initialising = 'Initialising',
  Initialised = 'Initialised',
  Error = 'Error',
}
