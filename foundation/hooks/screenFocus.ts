import {NavigationContext} from '@react-navigation/native';
import {useContext, useEffect, useRef, useState, type RefObject} from 'react';
import {doNothing} from '@/foundation/core/functions';
import {useLazyEffect, useUnmountEffect} from './effects';
import {useFocusParentUtility} from './focusParentUtility';
import {useIsRenderedOffScreen} from './OffScreenView';

export enum NavigationFocusState {
  IsFocused = 0,
  IsBlurred = 1,
}

/** Whether the enclosing screen is the one in front; outside of a navigator it never is. */
export const useNavigationFocusState = (): NavigationFocusState => {
  const navigation = useContext(NavigationContext);
  const readState = () =>
    navigation?.isFocused() ? NavigationFocusState.IsFocused : NavigationFocusState.IsBlurred;
  const [state, setState] = useState(readState);
  useEffect(() => {
    if (!navigation) return undefined;
    const unsubscribeFocus = navigation.addListener('focus', () => setState(NavigationFocusState.IsFocused));
    const unsubscribeBlur = navigation.addListener('blur', () => setState(NavigationFocusState.IsBlurred));
    return () => {
      unsubscribeFocus();
      unsubscribeBlur();
    };
  }, [navigation]);
  return state;
};

export const useIsScreenFocused = () => {
  const inNavigationContext = useContext(NavigationContext) !== undefined;
  const isScreenFocused = useNavigationFocusState() === NavigationFocusState.IsFocused;
  const renderedOffScreen = useIsRenderedOffScreen();
  const isScreenBlurred = inNavigationContext && !isScreenFocused;
  return {
    isScreenFocused,
    inFocusedNavigationContext: isScreenFocused || renderedOffScreen || !inNavigationContext,
    inNavigationContext,
    isScreenBlurred,
    inBlurredNavigationContext: isScreenBlurred && !renderedOffScreen,
    renderedOffScreen,
  };
};

/**
 * Follows whether the user sees the component: `onDisappear` hears true when its screen left the view and
 * false when the component itself went. Answers a holder that tells whether it is shown now.
 */
export const useOnAppear = (
  onAppear: () => void,
  onDisappear: (screenBlurred: boolean) => void = doNothing,
): RefObject<boolean> => {
  const {isScreenBlurred} = useIsScreenFocused();
  const shown = useRef(!isScreenBlurred);
  useLazyEffect(() => {
    if (!isScreenBlurred) {
      shown.current = true;
      onAppear();
    } else if (shown.current) {
      shown.current = false;
      onDisappear(true);
    }
  }, [isScreenBlurred]);
  useUnmountEffect(() => {
    if (!shown.current) return;
    shown.current = false;
    onDisappear(false);
  });
  return shown;
};

export const useOnDisappear = (onDisappear: (screenBlurred: boolean) => void): void => {
  useOnAppear(doNothing, onDisappear);
};

/** Runs while the screen is in front: at first, with each return and with each new callback. */
export const useOnNavigationDidFocus = (callback: () => void): void => {
  const {isScreenFocused} = useIsScreenFocused();
  useEffect(() => {
    if (isScreenFocused) callback();
  }, [callback, isScreenFocused]);
};

/** The enclosing focus parent takes the focus of the remote control whenever its screen comes into view. */
export const useFocusOnAppear = (): void => {
  const focusParent = useFocusParentUtility();
  useOnAppear(() => focusParent?.focus?.());
};
