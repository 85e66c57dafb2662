/*
 * Groups its children in a view that is registered as one focus container, except on mobile, where
 * the view is plain. The options go to useFocusContainer, and the container's id travels down by
 * context so that what is inside can name its focus parent. One handle serves both onReady and the
 * descendants; its focus call goes to the FocusManager, while a FocusSwitch around the children
 * reports the focus entering and leaving.
 */
import {useLayoutEffect, type FunctionComponent, type ReactNode} from 'react';
import {View, type ViewProps} from 'react-native';
import {doNothing} from '@/foundation/core/functions';
import {FocusParentUtilityContext} from '@/foundation/hooks/focusParentUtility';
import {useEffectOnce, useFunction, useLazyValue} from '@/foundation/hooks';
import {isMobile} from '@/foundation/platform';
import type {EnterStrategy, FocusContainerOptions} from './FocusContainer';
import {FocusManager} from './FocusManager';
import {FocusParentContext} from './FocusParentContext';
import {FocusSwitch, type FocusSwitchEvents} from './FocusSwitch';
import {useFocusContainer} from './useFocusContainer';

export type FocusOptions = {enterStrategy?: EnterStrategy};

/** Moves the focus into a container. */
export type FocusParentHandle = {focus: (options?: FocusOptions) => void};

type Optional<T> = {[Key in keyof T]?: T[Key] | undefined};

/**
 * The three omitted options are not the caller's to choose: the component sets them itself.
 */
export type FocusParentProps = FocusSwitchEvents &
  Optional<Omit<FocusContainerOptions, 'isRoot' | 'getPreferred' | 'waitsForContent'>> &
  Pick<ViewProps, 'style' | 'testID' | 'onLayout' | 'pointerEvents'> & {
    debugName?: string | undefined;
    onReady?: ((parent: FocusParentHandle) => void) | undefined;
    children?: ReactNode;
  };

/**
 * Whatever is not picked out here lands on the View through viewProps, so a new option has to be
 * named in this list. That is why debugName is taken out although it is not used.
 */
const FocusParentOfRemoteControl = ({
  active = true,
  focusPriority = 0,
  enterStrategy,
  rememberLastFocused = false,
  trapFocus = false,
  trapExitEdges,
  onFocusTrapped,
  holdFocus = false,
  restoreStrategy,
  virtualOffset,
  onReady,
  onFocusEnter,
  onFocusEscape,
  onInternalFocusUpdate,
  debugName: _debugName,
  children,
  ...viewProps
}: FocusParentProps) => {
  const {container, setView} = useFocusContainer({
    active,
    focusPriority,
    enterStrategy,
    rememberLastFocused,
    trapFocus,
    trapExitEdges,
    onFocusTrapped,
    holdFocus,
    restoreStrategy,
    waitsForContent: false,
    virtualOffset,
    isRoot: false,
    getPreferred: undefined,
  });
  // The result of enter is dropped: a caller does not learn that the container was inactive or had
  // nothing to focus.
  const handle = useLazyValue<FocusParentHandle>(() => ({
    focus: options => void FocusManager.getInstance().enter(container, options?.enterStrategy),
  }));
  // What was focused may no longer be allowed to, or may be again.
  useLayoutEffect(() => FocusManager.getInstance().scheduleCheck(), [active]);
  const reportReady = useFunction(() => {
    onReady?.(handle);
  });
  // By the time layout effects run, React has set the view's ref, so onReady hears of a mounted
  // container.
  useLayoutEffect(() => reportReady(), [reportReady]);

  return (
    <View ref={setView} {...viewProps}>
      <FocusParentContext value={container.id}>
        <FocusParentUtilityContext value={handle}>
          <FocusSwitch {...{onFocusEnter, onFocusEscape, onInternalFocusUpdate}}>{children}</FocusSwitch>
        </FocusParentUtilityContext>
      </FocusParentContext>
    </View>
  );
};

/**
 * Lets onReady callers use the handle without asking for the platform.
 */
const idleHandle: FocusParentHandle = {focus: doNothing};

const PlainFocusParent = ({style, testID, onLayout, pointerEvents, onReady, children}: FocusParentProps) => {
  useEffectOnce(() => {
    onReady?.(idleHandle);
  });
  // Only these four properties reach the view; focus options and focus events have no effect here.
  return <View {...{style, testID, onLayout, pointerEvents}}>{children}</View>;
};

/** A group of controls that the remote control enters, walks and leaves as one; a plain view under the finger. */
export const FocusParent: FunctionComponent<FocusParentProps> = isMobile
  ? PlainFocusParent
  : FocusParentOfRemoteControl;
