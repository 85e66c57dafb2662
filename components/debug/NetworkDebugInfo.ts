import {useEffect} from 'react';
import {useUserDomain} from '@/components/app/useUserDomain';
import {useNetworkConnected} from '@/components/kit/mwHooks/session';
import {developerInfo} from '@/foundation/buildInfo';

/** Keeps the network's state and the user's domain among the diagnostic entries. */
export function NetworkDebugInfo() {
  const isConnected = useNetworkConnected();
  const userDomain = useUserDomain();
  useEffect(() => {
    developerInfo.addEntry('network', isConnected ? 'connected' : 'disconnected');
    developerInfo.addEntry('user_domain', userDomain ?? '');
  }, [isConnected, userDomain]);
  return null;
}
