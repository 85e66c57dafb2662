import {useEffect, useRef} from 'react';
import {doNothing} from '@/foundation/core/functions';
import {useFunction, useRouteParams} from '@/foundation/hooks';
import {NativeActions, nativeActionEmitter} from '@/foundation/nativeActions';
import {mw} from '@/mw/mw';
import {guardBack} from '@/platform/pageAddress/guardBack';

/**
 * While the form is open, the browser's Back does what the Back key does: it closes what lies over the form, or goes
 * a step back. Answers how to let it go, for who leaves.
 */
export function useBrowserBack(isFormOpen: boolean): () => void {
  const stop = useRef(doNothing);
  const {redirectResult} = useRouteParams();
  const isBackFromBank = useFunction(() => Boolean(redirectResult));
  useEffect(() => {
    if (!isFormOpen || !mw.configuration.webDeepLinkingEnabled) return undefined;
    stop.current = guardBack(
      () => nativeActionEmitter.pushNativeAction(NativeActions.Back),
      // A sign-in has led here, or his bank: that answer is still in the address, and must not be copied with it.
      mw.bo.isLoggedIn && !isBackFromBank(),
    );
    return () => stop.current();
  }, [isFormOpen, isBackFromBank]);
  return () => stop.current();
}
