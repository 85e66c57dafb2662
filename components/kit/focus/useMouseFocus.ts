import {useRef, type RefObject} from 'react';
import type {FocusEvent} from 'react-native';
import {FocusManager, getActiveElement, type FocusLeafNode} from '@/foundation/focus';
import {isTextField} from '@/foundation/focus/host';
import {useFunction, useLazyValue} from '@/foundation/hooks';
import {isWeb} from '@/foundation/platform';
import type {FocusEventOptions, InteractiveProps} from './interactiveProps';

type Options = Pick<
  InteractiveProps,
  | 'disabled'
  | 'freezeFocus'
  | 'ignoreMouseEvents'
  | 'nativeFocusOnHover'
  | 'onFocus'
  | 'onBlur'
  | 'onFocusStateChanged'
> & {
  node: FocusLeafNode;
  focused: boolean;
  /** What the mouse has to say about the focus event that it is causing. */
  pendingRef: RefObject<FocusEventOptions | undefined>;
  forceFocus: () => Promise<unknown>;
  reportFocus: (event?: FocusEvent, options?: FocusEventOptions) => void;
};

export type MouseMoveEvent = {
  movementX?: number;
  movementY?: number;
  nativeEvent?: {movementX?: number; movementY?: number};
  stopPropagation?: () => void;
};

/** Whether the pointer itself has moved: content that scrolls under it sends the event too. */
export const hasMoved = (event: MouseMoveEvent | undefined): boolean => {
  const {movementX, movementY} = event?.nativeEvent ?? event ?? {};
  return Boolean(movementX) || Boolean(movementY);
};

const byMouse: FocusEventOptions = {preventScroll: true};

/** Turns hovering into focus. */
export const useMouseFocus = ({
  node,
  focused,
  pendingRef,
  disabled,
  freezeFocus,
  ignoreMouseEvents,
  nativeFocusOnHover,
  forceFocus,
  reportFocus,
  onFocus,
  onBlur,
  onFocusStateChanged,
}: Options) => {
  const hasLeft = useRef(false);

  const onMouseMove = useFunction((event: MouseMoveEvent): void => {
    if (ignoreMouseEvents || disabled || freezeFocus || !hasMoved(event)) return;
    event.stopPropagation?.();
    // A mouse that is pushed aside must not end the typing.
    if (isTextField(getActiveElement())) return;
    if (focused) {
      // It only looked unfocused while the mouse was away.
      if (!hasLeft.current) return;
      hasLeft.current = false;
      onFocus?.(undefined, byMouse);
      onFocusStateChanged?.(true);
      return;
    }
    hasLeft.current = false;
    if (!nativeFocusOnHover) {
      reportFocus(undefined, byMouse);
      return;
    }
    pendingRef.current = byMouse;
    void forceFocus().finally(() => {
      pendingRef.current = undefined;
    });
  });

  const onMouseLeave = useFunction((): void => {
    if (!focused || ignoreMouseEvents) return;
    if (nativeFocusOnHover) {
      FocusManager.getInstance().forceBlur(node);
      return;
    }
    hasLeft.current = true;
    onBlur?.();
    onFocusStateChanged?.(false);
  });

  return useLazyValue(() => (isWeb ? {onMouseMove, onMouseLeave} : {}));
};
