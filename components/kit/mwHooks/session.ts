import {useState} from 'react';
import {NetworkConnectionEvent} from '@/foundation/device/NetworkConnectionEvent';
import {useEventListener} from '@/foundation/hooks';
import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import {mw} from '@/mw/mw';

export function useLoggedIn(): boolean {
  const [isLoggedIn, setLoggedIn] = useState(() => mw.bo.isLoggedIn);
  useEventListener(BackOfficeEvent.loggedIn, () => setLoggedIn(true), mw.bo);
  useEventListener(BackOfficeEvent.loggedOut, () => setLoggedIn(false), mw.bo);
  return isLoggedIn;
}

export function useNetworkConnected(): boolean {
  const {networkConnectionManager} = mw;
  const [isConnected, setConnected] = useState(() => networkConnectionManager.networkConnected);
  useEventListener(
    NetworkConnectionEvent.NetworkConnected,
    () => setConnected(true),
    networkConnectionManager,
  );
  useEventListener(
    NetworkConnectionEvent.NetworkDisconnected,
    () => setConnected(false),
    networkConnectionManager,
  );
  return isConnected;
}

/** The one in use, of those that the user may choose from. */
export function useCurrentBackOffice() {
  const code = mw.bo.getBackOfficeCode();
  return mw.configuration.selectableBackOffices.find(backOffice => backOffice.code === code);
}
