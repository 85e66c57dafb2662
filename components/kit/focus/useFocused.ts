/*
 * Joins one element to the focus manager. Focus and blur reports pass through a ref that drops
 * repeats, then update the state, the manager, the caller's callbacks and the focus switch, in
 * that order. Layout effects keep the node registered with the manager and with the enclosing
 * layer.
 */
import {useContext, useEffect, useLayoutEffect, useRef, useState} from 'react';
import type {BlurEvent, FocusEvent} from 'react-native';
import {Log} from '@/foundation/core/log';
import {
  FocusManager,
  FocusParentContext,
  toNativeElement,
  useFocusSwitchInterface,
  type FocusLeafNode,
} from '@/foundation/focus';
import {useChangeEffect, useFunction, useUnmountEffect} from '@/foundation/hooks';
import type {FocusEventOptions, InteractiveProps} from './interactiveProps';
import {useRegisterFocusNode} from './useRegisterFocusNode';

type Options = Pick<InteractiveProps, 'debugName' | 'onFocus' | 'onBlur' | 'onFocusStateChanged'> & {
  node: FocusLeafNode;
  /** Out of reach for the focus engine. */
  disabled: boolean;
  priority: number;
  claimsFocus: boolean;
};

const TAG = 'useFocused';

/** Keeps the element known to the focus engine and tells everyone of its focus, the engine first. */
export const useFocused = ({
  node,
  disabled,
  priority,
  claimsFocus,
  debugName,
  onFocus,
  onBlur,
  onFocusStateChanged,
}: Options) => {
  const manager = FocusManager.getInstance();
  const focusSwitch = useFocusSwitchInterface();
  const focusParentId = useContext(FocusParentContext);
  const [focused, setFocused] = useState(false);
  // Ahead of the state, so that events that follow each other at once are told apart.
  const isFocused = useRef(false);

  const reportFocus = useFunction((event?: FocusEvent, options?: FocusEventOptions): void => {
    // A second report for the same focus ends here, so callbacks run once and each on() of the
    // switch has one off().
    if (isFocused.current) return;
    isFocused.current = true;
    setFocused(true);
    manager.reportFocus(node);
    onFocus?.(event, options);
    onFocusStateChanged?.(true);
    focusSwitch.on();
    if (debugName) Log.debug(TAG, `Focused ${node}`, event);
  });

  const reportBlur = useFunction((event?: BlurEvent): void => {
    if (!isFocused.current) return;
    isFocused.current = false;
    setFocused(false);
    // The element that receives the focus is passed on where the event names it; otherwise the
    // manager gets undefined.
    const next = event && 'relatedTarget' in event ? toNativeElement(event.relatedTarget) : undefined;
    manager.reportBlur(node, next);
    onBlur?.(event);
    onFocusStateChanged?.(false);
    focusSwitch.off();
    if (debugName) Log.debug(TAG, `Blurred ${node}`, event);
  });

  const getPlace = useFunction(() => ({focusParentId, priority}));
  // An element that is disabled while it has the focus stays registered until the blur.
  const isRegistered = !disabled || focused;
  // A change of disabled during focus unregisters the node and registers it again, so the focus is
  // reported once more. Parent and priority are not listed as dependencies: their changes go
  // through the update calls below.
  useLayoutEffect(() => {
    if (!isRegistered) return undefined;
    manager.registerNode(node, getPlace());
    if (isFocused.current) manager.reportFocus(node);
    return () => manager.unregisterNode(node);
  }, [manager, node, disabled, isRegistered, getPlace]);

  useChangeEffect(() => manager.updateNodeParent(node, focusParentId), [focusParentId]);
  useChangeEffect(() => manager.updateNodePriority(node, priority), [priority]);
  useRegisterFocusNode({hasTVPreferredFocus: claimsFocus, disabled, focused, node});

  // An element can go away without a blur event. This turns the switch off in its place, and
  // clearing the ref first keeps a late blur from doing it twice.
  useUnmountEffect(() => {
    if (!isFocused.current) return;
    isFocused.current = false;
    focusSwitch.off();
  });

  return {focused, reportFocus, reportBlur};
};

/** A disabled element that has no focus says so, at first and after every change. */
export const useReportDisabled = (
  disabled: boolean,
  focused: boolean,
  onFocusStateChanged: InteractiveProps['onFocusStateChanged'],
): void =>
  useEffect(() => {
    // A callback with a new identity also runs the effect, so false may be told repeatedly.
    if (disabled && !focused) onFocusStateChanged?.(false);
  }, [disabled, focused, onFocusStateChanged]);
