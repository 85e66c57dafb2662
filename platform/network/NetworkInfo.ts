export enum NetInfoConnectionType {
  Unknown = 'Unknown',
  None = 'None',
  Cellular = 'Cellular',
  Wifi = 'Wifi',
  Bluetooth = 'Bluetooth',
  Ethernet = 'Ethernet',
  Wimax = 'Wimax',
  Vpn = 'Vpn',
  Other = 'Other',
}

export type NetworkState = {
  isConnected: boolean;
  isInternetReachable: boolean;
  /** Absent when the host names a type that we do not know. */
  type?: NetInfoConnectionType | undefined;
};

export interface NetworkInfo {
  fetch(): Promise<NetworkState>;
  refresh(): Promise<NetworkState>;
  /** Answers the function that removes the listener. */
  addEventListener(listener: (state: NetworkState) => void): Promise<() => void>;
}
