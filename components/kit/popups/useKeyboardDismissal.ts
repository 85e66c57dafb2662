import {useLayoutEffect} from 'react';
import {Keyboard} from 'react-native';
import {getActiveElement} from '@/foundation/focus';

/** Puts the keyboard away when something opens over the field that it belongs to. */
export const useKeyboardDismissal = (isOpen: boolean): void =>
  useLayoutEffect(() => {
    if (!isOpen) return undefined;
    const element = getActiveElement();
    const timer = setTimeout(() => {
      // What has opened may have a field of its own, and the keyboard with it.
      if (getActiveElement() === element) Keyboard.dismiss();
    });
    return () => clearTimeout(timer);
  }, [isOpen]);
