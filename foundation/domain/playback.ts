/**
 * Names the reasons for stopping playback and the states of a Chromecast connection.
 */
export enum PlaybackStopReason {
  Internal = 'Internal',
  PayPerViewEntitlement = 'PayPerViewEntitlement',
  ParentalControl = 'ParentalControl',
  UserAction = 'UserAction',
  Error = 'Error',
}

export enum ChromecastConnectionState {
  Disconnected = 'Disconnected',
  Connecting = 'Connecting',
  Connected = 'Connected',
  /**
   * The media states are separate values, so a comparison with `Connected` alone misses them.
   */
  MediaConnecting = 'MediaConnecting',
  MediaConnected = 'MediaConnected',
}
