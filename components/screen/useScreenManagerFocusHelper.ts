import {useState} from 'react';
import {useIsScreenFocused} from '@/foundation/hooks';
import {ScreenVisibilityState} from './ScreenVisibilityState';

/** Follows what the base screen reports: active only once the screen's transition is over. */
export function useScreenManagerFocusHelper(): {
  screenVisibilityState: ScreenVisibilityState;
  onScreenVisibilityChange: (state: ScreenVisibilityState) => void;
} {
  const {isScreenFocused} = useIsScreenFocused();
  const [screenVisibilityState, onScreenVisibilityChange] = useState(
    isScreenFocused ? ScreenVisibilityState.Active : ScreenVisibilityState.Inactive,
  );
  return {screenVisibilityState, onScreenVisibilityChange};
}
