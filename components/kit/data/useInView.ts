import {useEffect} from 'react';
import {ZelvoAppStateEventType, zelvoAppState} from '@/foundation/core/appState';
import {useEventListener, useFunction, useNavigation} from '@/foundation/hooks';

/** Hears of each return to the caller's screen, and answers whether the viewer is there. Nothing is drawn anew. */
export const useInView = (onReturn: () => void): (() => boolean) => {
  const navigation = useNavigation();
  const isInView = useFunction(
    () => zelvoAppState.currentState !== 'background' && (navigation?.isFocused() ?? true),
  );
  const noteReturn = useFunction((): void => {
    if (isInView()) onReturn();
  });
  useEffect(() => navigation?.addListener('focus', noteReturn), [navigation, noteReturn]);
  useEventListener(ZelvoAppStateEventType.Change, noteReturn, zelvoAppState);
  return isInView;
};
