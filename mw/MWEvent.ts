/** What the middleware facade `mw` announces to its listeners. */
export enum MWEvent {
  initialized = 'initialized',
  initializationFailed = 'initializationFailed',
  registrationInitialized = 'registrationInitialized',
  uninitialized = 'uninitialized',
  uninitializationFailed = 'uninitializationFailed',
  boInvalidCustomerID = 'boInvalidCustomerID',
  deviceNotSupported = 'deviceNotSupported',
  /** The login session has been renewed, or not, after the application became active. */
  appStateActiveHandled = 'appStateActiveHandled',
}

/** Sent on `mw.modulesEmitter`, whose listeners outlive a logout. */
export enum MWModulesEmitterEvent {
  Reinitialized = 'reinitialized',
}
