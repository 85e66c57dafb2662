/*
 * Each component wraps one hook, so that mounting it switches the hook on and unmounting switches
 * it off; three of them pass what they hear to a callback.
 */
import {useEffect} from 'react';
import {
  useAppState,
  useChangeEffect,
  useEventListener,
  useFocusOnAppear,
  useScreenInfo,
} from '@/foundation/hooks';
import type {ScreenInfo} from '@/foundation/ui/screen';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import type {Profile} from '@/mw/customer/Profile';
import {mw} from '@/mw/mw';

// Hooks as components that draw nothing: to be placed under a condition, or inside a provider.

export function UseAppState({onAppStateChange}: {onAppStateChange: (state: string) => void}) {
  const state = useAppState();
  useChangeEffect(() => onAppStateChange(state), [state]);
  return null;
}

export function UseCurrentProfile({onProfileChanged}: {onProfileChanged: (profile: Profile) => void}) {
  // A finished change that names no new profile is not passed on.
  useEventListener(CustomerEvent.ProfileChangeFinished, ({to}) => to && onProfileChanged(to), mw.customer);
  return null;
}

export function UseScreenInfoListener({onChange}: {onChange: (info: ScreenInfo) => void}) {
  const info = useScreenInfo();
  // Runs after the mount with the current info, then whenever either dependency changes. Callers
  // should pass a stable `onChange`: an inline function is new at each render and would be called
  // each time.
  useEffect(() => {
    onChange(info);
  }, [info, onChange]);
  return null;
}

export function UseFocusOnAppear() {
  useFocusOnAppear();
  return null;
}
