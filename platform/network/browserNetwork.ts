/*
 * Tells the network state from navigator.onLine and, where the browser offers it, the type of its
 * connection. Nothing is remembered: fetch, refresh and each event read anew, so they agree with
 * the browser at that moment.
 */
import {NetInfoConnectionType, type NetworkInfo, type NetworkState} from './NetworkInfo';

const types: Record<string, NetInfoConnectionType> = {
  bluetooth: NetInfoConnectionType.Bluetooth,
  cellular: NetInfoConnectionType.Cellular,
  ethernet: NetInfoConnectionType.Ethernet,
  none: NetInfoConnectionType.None,
  other: NetInfoConnectionType.Other,
  wifi: NetInfoConnectionType.Wifi,
  wimax: NetInfoConnectionType.Wimax,
};

// Few browsers tell the type, and none of the standard typings knows it.
const connection = (): (EventTarget & {type?: string}) | undefined =>
  (navigator as {connection?: EventTarget & {type?: string}}).connection;

const read = (): NetworkState => {
  // A host without the property is taken as connected: a request then tells.
  const online = typeof navigator === 'undefined' || navigator.onLine !== false;
  // A missing type looks up the empty string and finds nothing, which becomes Unknown below while
  // online. Offline gives None, even if the connection still says "wifi".
  const type = typeof navigator === 'undefined' ? undefined : types[connection()?.type ?? ''];
  return {
    isConnected: online,
    isInternetReachable: online,
    type: online ? (type ?? NetInfoConnectionType.Unknown) : NetInfoConnectionType.None,
  };
};

export const browserNetwork: NetworkInfo = {
  fetch: async () => read(),
  refresh: async () => read(),
  addEventListener: async listener => {
    if (typeof window === 'undefined') return () => {};
    const changed = () => listener(read());
    const sources: [EventTarget | undefined, string][] = [
      [window, 'online'],
      [window, 'offline'],
      [connection(), 'change'],
    ];
    sources.forEach(([source, event]) => source?.addEventListener(event, changed));
    // Removal needs the same function and the same connection object, so both are kept in this
    // closure.
    return () => sources.forEach(([source, event]) => source?.removeEventListener(event, changed));
  },
};
