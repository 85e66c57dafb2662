import {useAppState, useChangeEffect} from '@/foundation/hooks';

/** When the viewer comes back to the application. */
export function useSeenAgain(look: () => void): void {
  const state = useAppState();
  useChangeEffect(() => {
    if (state === 'active') look();
  }, [state]);
}
