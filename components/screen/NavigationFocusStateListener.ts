import {useLazyEffect, useNavigationFocusState} from '@/foundation/hooks';
import type {NavigationFocusState} from '@/foundation/hooks/screenFocus';

type Props = {onFocusStateChange: (state: NavigationFocusState) => void};

/** Tells the screen's focus state at first and at every change. */
export function NavigationFocusStateListener({onFocusStateChange}: Props) {
  const state = useNavigationFocusState();
  useLazyEffect(() => {
    onFocusStateChange(state);
  }, [state]);
  return null;
}
