import {useEffect} from 'react';
import {useFunction} from '@/foundation/hooks';
import {HttpRequestInterceptors} from '@/foundation/http';
import {isWeb} from '@/foundation/platform';

/** A reload or a closed tab ends the page at once: the stream is signed off by requests that outlive it. */
export function useStopOnLeavingPage(stop: () => void, active: boolean): void {
  const leave = useFunction(() => {
    const id = HttpRequestInterceptors.use((url, init) => ({url, init: {...init, keepalive: true}}));
    // Some pages come back from the browser's memory.
    window.addEventListener('pageshow', () => HttpRequestInterceptors.eject(id), {once: true});
    stop();
  });
  useEffect(() => {
    if (!isWeb || !active) return undefined;
    window.addEventListener('pagehide', leave);
    return () => window.removeEventListener('pagehide', leave);
  }, [active, leave]);
}
