/*
 * Passes NetInfo's answers on in the application's own form; one-off reads and events take the
 * same way through toState.
 */
import NetInfo, {type NetInfoState} from '@react-native-community/netinfo';
import {NetInfoConnectionType, type NetworkInfo, type NetworkState} from './NetworkInfo';

export {NetInfoConnectionType, type NetworkInfo, type NetworkState};

/**
 * Types are compared without regard to case: "wifi" finds Wifi, and a word that the enum lacks
 * leaves the type undefined.
 */
const toState = ({isConnected, isInternetReachable, type}: NetInfoState): NetworkState => ({
  // What the system does not know yet counts as connected: a request then tells.
  isConnected: isConnected !== false,
  isInternetReachable: isInternetReachable !== false,
  type: Object.values(NetInfoConnectionType).find(known => known.toLowerCase() === type.toLowerCase()),
});

export const network: NetworkInfo = {
  fetch: async () => toState(await NetInfo.fetch()),
  refresh: async () => toState(await NetInfo.refresh()),
  addEventListener: async listener => NetInfo.addEventListener(state => listener(toState(state))),
};
