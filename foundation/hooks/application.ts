import {useContext, useState} from 'react';
import {SafeAreaInsetsContext, type EdgeInsets} from 'react-native-safe-area-context';
import {ZelvoAppStateEventType, zelvoAppState} from '@/foundation/core/appState';
import type {KeyboardSize} from '@/foundation/device';
import {NativeNotificationEvent} from '@/foundation/domain/NativeNotificationEvent';
import {isAnyBrowser} from '@/foundation/platform';
import {useScreenInfo} from '@/foundation/ui/screen';
import {mw} from '@/mw/mw';
import {useEventListener} from './useEventListener';

/** "active" in the foreground. */
export const useAppState = (): string => {
  const [state, setState] = useState(zelvoAppState.currentState);
  useEventListener(ZelvoAppStateEventType.Change, setState, zelvoAppState);
  return state;
};

/** A device that is put away lets go of its rows. A browser's tab is soon in front again, and found as it was. */
export const useIsPutAway = (): boolean => useAppState() === 'background' && !isAnyBrowser;

/** No host tells of the application's end. */
export const useAppCloseListener = (_listener: () => void): void => {};

/** The height of the keyboard on the screen, 0 while there is none. */
export const useKeyboardHeight = (): number => {
  const [height, setHeight] = useState(0);
  useEventListener(
    NativeNotificationEvent.virtualKeyboardShown,
    (size?: KeyboardSize) => setHeight(size?.height ?? 0),
    mw.system,
  );
  useEventListener(NativeNotificationEvent.virtualKeyboardHidden, () => setHeight(0), mw.system);
  return height;
};

const noInsets: EdgeInsets = {top: 0, bottom: 0, left: 0, right: 0};

/** What the system's bars and notches cover; 0 where the system keeps the application out of there by itself. */
export const useSafeAreaInsetsFixed = (): EdgeInsets => useContext(SafeAreaInsetsContext) ?? noInsets;

/** Of the screen's width what its content has: a phone that is held sideways may have its notch there. */
export function useContentWidth(): number {
  const {left, right} = useSafeAreaInsetsFixed();
  return useScreenInfo().size.width - left - right;
}
