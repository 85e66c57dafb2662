import {useRef} from 'react';
import {createVoidPromise} from '@/foundation/core/async';
import {useDisposable, useEventListener} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import {MWEvent} from '@/mw/MWEvent';
import type {LoginCredentials} from '@/mw/sso/LoginCredentials';

/** Signs in to an account that was just made, and waits until the middleware has started for it. */
export function useRegistrationLogin(): (credentials: LoginCredentials) => Promise<void> {
  const onStarted = useRef<(() => void) | undefined>(undefined);
  useEventListener(MWEvent.registrationInitialized, () => onStarted.current?.(), mw);
  return useDisposable(async credentials => {
    // The event may come before the login has answered.
    const started = createVoidPromise();
    onStarted.current = started.resolve;
    await mw.bo.registerLogin(credentials);
    await started.promise;
  });
}
