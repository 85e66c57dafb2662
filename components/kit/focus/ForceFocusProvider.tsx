/*
 * Decides whether a layer may take the focus and tells its children in two ways: as a flag that
 * draws its readers anew when it changes, and as a gate to be asked on demand. A refused request
 * is logged and resolves with `success: false`.
 */
import {useContext, type ReactNode} from 'react';
import {Log} from '@/foundation/core/log';
import {FocusManager, type FocusLeafNode} from '@/foundation/focus';
import {useFunction, useLazyValue} from '@/foundation/hooks';
import {FocusLayerPriority} from './FocusLayerPriority';
import {
  FocusabilityContext,
  FocusLayerManagerStateContext,
  ForceFocusContext,
  type FocusLayerDescriptor,
} from './layerContexts';

const TAG = 'ForceFocusProvider';

/**
 * Without a top layer nobody may. A `Static` layer gets in beside a top layer that sets
 * `allowStaticLayerFocus`, and is shut out by one that does not.
 */
export const mayTakeFocus = (
  layer: FocusLayerDescriptor,
  topLayer: FocusLayerDescriptor | undefined,
): boolean =>
  topLayer !== undefined &&
  (layer === topLayer || (layer.priority === FocusLayerPriority.Static && topLayer.allowStaticLayerFocus));

type Props = {layer: FocusLayerDescriptor; children?: ReactNode};

/** The gate of a layer: by program, only the layer on top takes the focus. */
export const ForceFocusProvider = ({layer, children}: Props) => {
  const {topLayer} = useContext(FocusLayerManagerStateContext);
  const isAllowed = mayTakeFocus(layer, topLayer);
  const canForceFocus = useFunction(() => isAllowed);
  const forceFocus = useFunction((node: FocusLeafNode) => {
    if (isAllowed) return FocusManager.getInstance().forceFocus(node);
    Log.info(TAG, `Force focus ignored. Layer=${layer.debugName} TopLayer=${topLayer?.debugName}`);
    return Promise.resolve({success: false});
  });
  // One lasting object, so a change of the top layer does not redraw those who read only the gate.
  const gate = useLazyValue(() => ({forceFocus, canForceFocus}));

  return (
    <ForceFocusContext value={gate}>
      <FocusabilityContext value={isAllowed}>{children}</FocusabilityContext>
    </ForceFocusContext>
  );
};
ForceFocusProvider.displayName = 'ForceFocusProvider';
