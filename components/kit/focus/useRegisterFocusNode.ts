/*
 * Registers an element with its focus layer in two layout effects. Presence comes first, so the
 * node is known to the layer before it is named as preferred.
 */
import {useLayoutEffect} from 'react';
import type {FocusLeafNode} from '@/foundation/focus';
import {useFunction} from '@/foundation/hooks';
import {useFocusLayer, type FocusLayerInterface} from './layerContexts';

type Options = {hasTVPreferredFocus: boolean; disabled: boolean; focused: boolean; node: FocusLeafNode};

/** Tells the enclosing layer which elements it has and which of them wants the first focus. */
export const useRegisterFocusNode = ({hasTVPreferredFocus, disabled, focused, node}: Options): void => {
  const layer = useFocusLayer();
  const isPresent = !disabled || focused;
  // The cleanup passes in the layer it had joined, since the current one may already be another.
  const leave = useFunction((left: FocusLayerInterface) => {
    if (focused) left.unregisterFocusedNode(node);
    else left.unregisterNode(node);
  });

  useLayoutEffect(() => {
    if (!isPresent) return undefined;
    layer.registerNode(node);
    return () => leave(layer);
  }, [layer, node, isPresent, leave]);

  useLayoutEffect(() => {
    // A disabled element gives up its claim to the first focus, even while its own focus keeps it
    // present.
    if (!hasTVPreferredFocus || disabled) return undefined;
    layer.registerPreferredFocus(node);
    return () => layer.unregisterPreferredFocus(node);
  }, [layer, node, hasTVPreferredFocus, disabled]);
};
