import {useEffect, useReducer, useState} from 'react';
import {NetworkConnectionEvent} from '@/foundation/device/NetworkConnectionEvent';
import {useEventListener} from '@/foundation/hooks';
import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import {mw} from '@/mw/mw';
import {MWModulesEmitterEvent} from '@/mw/MWEvent';

export function useLoggedIn(): boolean {
  const [isLoggedIn, setLoggedIn] = useState(() => mw.bo.isLoggedIn);
  useEventListener(BackOfficeEvent.loggedIn, () => setLoggedIn(true), mw.bo);
  useEventListener(BackOfficeEvent.loggedOut, () => setLoggedIn(false), mw.bo);
  return isLoggedIn;
}

export function useNetworkConnected(): boolean {
  const {networkConnectionManager} = mw;
  const [isConnected, setConnected] = useState(() => networkConnectionManager.networkConnected);
  const [session, startSession] = useReducer((count: number) => count + 1, 0);
  useEventListener(
    MWModulesEmitterEvent.Reinitialized,
    () => {
      startSession();
      setConnected(mw.networkConnectionManager.networkConnected);
    },
    mw.modulesEmitter,
  );
  useEffect(() => {
    const connect = () => setConnected(true);
    const disconnect = () => setConnected(false);
    networkConnectionManager.on(NetworkConnectionEvent.NetworkConnected, connect);
    networkConnectionManager.on(NetworkConnectionEvent.NetworkDisconnected, disconnect);
    return () => {
      networkConnectionManager.off(NetworkConnectionEvent.NetworkConnected, connect);
      networkConnectionManager.off(NetworkConnectionEvent.NetworkDisconnected, disconnect);
    };
    // A sign-out takes the listeners away.
  }, [networkConnectionManager, session]);
  return isConnected;
}

/** The one in use, of those that the user may choose from. */
export function useCurrentBackOffice() {
  const code = mw.bo.getBackOfficeCode();
  return mw.configuration.selectableBackOffices.find(backOffice => backOffice.code === code);
}
