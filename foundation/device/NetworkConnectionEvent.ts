export enum NetworkConnectionEvent {
  /** Payload: whether the device is now on Wi-Fi. */
  WifiStateChanged = 'WifiStateChanged',
  NetworkConnected = 'NetworkConnected',
  NetworkDisconnected = 'NetworkDisconnected',
}
