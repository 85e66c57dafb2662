/*
 * Carries the hot keys of a screen from one listener in the provider to the elements that asked
 * for them. The provider calls all handlers in its set for a key, and the handler that useHotKey
 * registers picks out its own key. It leaves the set when the element becomes inactive or
 * unmounts.
 */
import {createContext, useContext, useEffect, useMemo, type ReactNode} from 'react';
import {doNothing} from '@/foundation/core/functions';
import {useIsScreenFocused, useLazyValue} from '@/foundation/hooks';
import type {NativeActions} from '@/foundation/nativeActions';
import {isATV} from '@/foundation/platform';
import {useNativeActionsListener} from './remoteControl';

type HotKeyHandler = (key: NativeActions) => void;

type HotKeys = {
  hotKeys: readonly NativeActions[];
  register: (handler: HotKeyHandler) => void;
  unregister: (handler: HotKeyHandler) => void;
};

const HotKeysContext = createContext<HotKeys>({hotKeys: [], register: doNothing, unregister: doNothing});

type Props = {hotKeys: readonly NativeActions[]; children?: ReactNode};

/** Hands the keys of a screen to whatever inside has asked for them, on Android televisions only. */
export const HotKeysContextProvider = ({hotKeys, children}: Props) => {
  const handlers = useLazyValue(() => new Set<HotKeyHandler>());
  // The loop runs over a copy, so handlers that come or go during the call do not change who hears
  // this key.
  useNativeActionsListener(hotKeys, key => [...handlers].forEach(handler => handler(key)));
  const value = useMemo<HotKeys>(
    () => ({
      hotKeys,
      register: handler => void handlers.add(handler),
      unregister: handler => void handlers.delete(handler),
    }),
    [hotKeys, handlers],
  );
  // Elsewhere useHotKey finds the default context, whose empty key list makes it register nothing.
  return isATV ? <HotKeysContext value={value}>{children}</HotKeysContext> : children;
};
HotKeysContextProvider.displayName = 'HotKeysContextProvider';

export const useHotKey = (key: NativeActions, handler: () => void, active?: boolean): void => {
  const {hotKeys, register, unregister} = useContext(HotKeysContext);
  const {inBlurredNavigationContext} = useIsScreenFocused();
  // An explicit value wins over the state of the screen: true keeps the key alive even on a
  // blurred one.
  const isActive = active ?? !inBlurredNavigationContext;
  useEffect(() => {
    if (!isActive || !hotKeys.includes(key)) return undefined;
    const handleKey: HotKeyHandler = pressed => {
      if (pressed === key) handler();
    };
    register(handleKey);
    return () => unregister(handleKey);
    // oxlint-disable-next-line react-hooks/exhaustive-deps -- the handler of the moment of activation counts
  }, [isActive, hotKeys]);
};
