/*
 * Registers a node with its layer in two layout effects, one for its presence and one for its wish
 * to be focused first. Each takes its registration back on cleanup.
 */
import {useLayoutEffect} from 'react';
import type {FocusLeafNode} from '@/foundation/focus';
import {usePropsDependentRef} from '@/foundation/hooks';
import {useFocusLayer} from './layerContexts';

type Options = {hasTVPreferredFocus: boolean; disabled: boolean; focused: boolean; node: FocusLeafNode};

/** Tells the enclosing layer which elements it has and which of them wants the first focus. */
export const useRegisterFocusNode = ({hasTVPreferredFocus, disabled, focused, node}: Options): void => {
  const layer = useFocusLayer();
  // Lets the cleanup see the latest focus. As a dependency, focused would register the node anew
  // at each change.
  const isFocused = usePropsDependentRef(focused);
  // An element disabled while it has the focus stays registered until it loses it.
  const isPresent = !disabled || focused;

  useLayoutEffect(() => {
    if (!isPresent) return undefined;
    layer.registerNode(node);
    return () => {
      if (isFocused.current) layer.unregisterFocusedNode(node);
      else layer.unregisterNode(node);
    };
  }, [layer, node, isPresent, isFocused]);

  useLayoutEffect(() => {
    if (!hasTVPreferredFocus || disabled) return undefined;
    layer.registerPreferredFocus(node);
    return () => layer.unregisterPreferredFocus(node);
  }, [layer, node, hasTVPreferredFocus, disabled]);
};
